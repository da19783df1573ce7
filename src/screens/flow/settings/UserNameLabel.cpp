/*
 * Writes the stored name once at the start and again at every UserName::Changed, so the label
 * follows a change made elsewhere.
 */
#include "screens/flow/settings/UserNameLabel.h"

#include "core/state/Values.h"
#include "flow/UserName.h"
#include "platform/draw/Text.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(UserNameLabel)

void UserNameLabel::OnStart() {
    ShowName();
    UserName::Changed().Subscribe(*this, [this] { ShowName(); });
}

void UserNameLabel::ShowName() {
    UserName::Show(*Get<Text>(), DataStorageHandler::GetUserName());
}
