/*
 * Carries a message over a scene change: Open keeps it and loads the scene, whose start shows it
 * in a popup that quits.
 */
#include "screens/flow/startup/ClosedDoor.h"

#include "core/Session.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(ClosedDoor)

namespace {

Session::Value<std::string> reason;

}  // namespace

void ClosedDoor::Open(std::string text) {
    // Set before the load, because OnStart reads it there.
    reason = std::move(text);
    Scenes::Load("ClosedDoor");
}

void ClosedDoor::OnStart() {
    PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->MessagePopUp(reason.Get(), &Engine::Quit));
}
