/*
 * Lets the ruler speak at regular intervals for as long as the component's routine runs, with a
 * new random comment each time.
 */
#include "screens/ruler/DruvanTalkHandler.h"

#include "core/state/Life.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "protocol/Lives.h"
#include "ruler/DruvanTalk.h"

SCENE_COMPONENT(DruvanTalkHandler, DruvanTalkBG, DruvanTalkText)

namespace {

constexpr float kIntervalSeconds = 18;
constexpr float kShownSeconds = 5;

}  // namespace

void DruvanTalkHandler::OnStart() {
    Run(ShowDruvanTalkContinuously(kIntervalSeconds));
}

void DruvanTalkHandler::ShowDruvanTalk() {
    DruvanTalkText->text = DruvanTalk::GetRandomDruvanTalkComment();
    DruvanTalkBG->SetShown(true);
}

// The interval must be longer than the time shown: 5 seconds of speech and 18 - 5 = 13 of silence
// make one round of 18.
Routine DruvanTalkHandler::ShowDruvanTalkContinuously(float interval) {
    for (;;) {
        // Asked anew each round, so speech resumes once there is life enough.
        const bool speaks = DataStorageHandler::GetLifeTimerLifes() >= Lives::kForABattle;
        if (speaks) {
            ShowDruvanTalk();
            co_await Seconds(kShownSeconds);
        }
        DruvanTalkBG->SetShown(false);
        co_await Seconds(speaks ? interval - kShownSeconds : interval);
    }
}
