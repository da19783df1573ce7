/*
 * Writes the idle fight's time to the Text on its own object, reading the stored seconds anew in
 * every frame.
 */
#include "screens/flow/IdleFightClock.h"

#include "core/state/Life.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "stages/BossBattleProgress.h"

SCENE_COMPONENT(IdleFightClock)

void IdleFightClock::OnFrame() {
    // Nothing is counted here, so the clock can't drift from the stored value.
    const int seconds = DataStorageHandler::GetIdleModeFightTime();
    Get<Text>()->text = BossBattleProgress::FormatTime(static_cast<float>(seconds));
}
