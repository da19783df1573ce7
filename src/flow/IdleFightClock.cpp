/*
 * Writes the stored idle fight time on its object's text every frame.
 */
#include "flow/IdleFightClock.h"

#include "core/state/Life.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(IdleFightClock)

void IdleFightClock::OnFrame() {
    // Minutes aren't turned into hours: 125 seconds become 2:05 and 3600 become 60:00.
    const int seconds = DataStorageHandler::GetIdleModeFightTime();
    Get<Text>()->text = fmt::format("{}:{:02}", seconds / 60, seconds % 60);
}
