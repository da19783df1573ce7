/*
 * Fetches the ruler's picture at each showing, so a change made meanwhile appears with the next
 * one.
 */
#include "screens/flow/RulerFace.h"

#include "flow/RulerIcon.h"
#include "platform/draw/Image.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(RulerFace)

void RulerFace::OnShow() {
    Get<Image>()->picture = RulerIcon();
}
