/*
 * Switches between the three pages of the ruler's screen and checks whether a page is unlocked.
 * Btn_Selected does the checking and Show the switching, so Show must be called directly only for
 * a page that needs no unlocking. An errand left for this screen goes through the same check as a
 * tap.
 */
#include "screens/ruler/DruvanInfoHandler.h"

#include <array>

#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "core/state/Values.h"
#include "flow/Errand.h"
#include "platform/animation/Tween.h"
#include "protocol/Unlocks.h"
#include "screens/ruler/RulerSteps.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(DruvanInfoHandler, Pages, TabTexts, SelectTabImage, TreasureBag, ClothBag, Btn_Selected)

namespace {

// In the order of DruvanInfoState: costumes at 316.2, treasures at 0, talents at -316.2.
constexpr std::array kMarkerX = {316.2f, 0.0f, -316.2f};
constexpr float kMarkerSeconds = 0.2f;
constexpr float kChosenFont = 55, kOtherFont = 49;

}  // namespace

void DruvanInfoHandler::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_Game);
    // Comes before the errands, so that one for the costumes finds them unlocked once the level is
    // reached.
    if (GetDruvanLevel() >= Unlocks::kLevelForCostumes && !GetHasUnlockDruvanCloth()) SetHasUnlockDruvanCloth();
    // If an errand's page is still locked, the treasures stay in view behind the message.
    Show(DruvanInfoState::Treasure);
    if (Errand::Take("Talents")) return Btn_Selected(DruvanInfoState::Talent);
    if (Errand::Take("Costumes")) Btn_Selected(DruvanInfoState::Cloth);
}

void DruvanInfoHandler::Btn_Selected(DruvanInfoState state) {
    if (state == DruvanInfoState::Talent && !GetHasUnlockTalent())
        return Message::ShowUnlockCondition(Unlocks::kChallenges.stage);
    if (state == DruvanInfoState::Cloth && !GetHasUnlockDruvanCloth())
        return Message::Show(
            Terms::Fill("Popup/UnlockCondition_DruvanLevel", "xx", std::to_string(Unlocks::kLevelForCostumes)));
    Show(state);
    // Raised only past the lock, and after the page is shown.
    if (state == DruvanInfoState::Talent) RulerSteps::Taken().Raise(RulerStep::TalentsOpened);
}

void DruvanInfoHandler::Show(DruvanInfoState state) {
    const auto chosen = static_cast<std::size_t>(state);
    for (std::size_t i = 0; i < Pages.size(); ++i) {
        Pages[i]->SetShown(i == chosen);
        TabTexts[i]->fontSize = i == chosen ? kChosenFont : kOtherFont;
    }
    if (state == DruvanInfoState::Treasure) TreasureBag->SetPosition({0.5f, 1});
    if (state == DruvanInfoState::Cloth) ClothBag->SetPosition({0.5f, 1});
    Tween::AnchoredX(*SelectTabImage, kMarkerX.at(chosen), kMarkerSeconds);
}
