/*
 * Builds the menu of challenge stages and scrolls it to the stage to play next. GetAllStageInfo
 * first gathers the victories of all three difficulties, derives the locks from them, then fills a
 * page of slots for each and selects a tab. Selecting a tab shows its page, moves the marker and
 * sets the scroll position. A difficulty remembered by ReopenAfter makes OnStart open the menu by
 * itself.
 */
#include "screens/stages/choice/ChallengeStageHandler.h"

#include <algorithm>
#include <cmath>

#include "core/Session.h"
#include "platform/animation/Tween.h"
#include "platform/ui/Layout.h"
#include "screens/stages/choice/ChallengeStageSlot.h"
#include "stages/ChallengeLocks.h"
#include "stages/StageInfoHandler.h"
#include "stages/StageLabel.h"

SCENE_COMPONENT(ChallengeStageHandler, ChallengePopup, StageSlot, TabContent, SelectTabImage, Pages, StagePopup,
                GetAllStageInfo, Btn_ClosePopup)

namespace {

// In the order of ChallengeStageState, whose values serve as indices here and in Pages.
constexpr StageType kDifficulties[] = {StageType::CHALLENGE_BATTLE_NORMAL, StageType::CHALLENGE_BATTLE_HARD,
                                       StageType::CHALLENGE_BATTLE_EXTREME};
constexpr float kTabDistance = 316.2f;
constexpr float kSlideSeconds = 0.2f;
constexpr float kAboveNextStage = 0.03f;

Session::Value<std::optional<ChallengeStageState>> reopenOn;

}  // namespace

void ChallengeStageHandler::ReopenAfter(StageType battle) {
    // Other battles leave the remembered difficulty untouched.
    if (!IsChallenge(battle)) return;
    // The distance from the start of the table is the state: the hard battle is found at 1, which
    // is Hard.
    reopenOn = static_cast<::ChallengeStageState>(std::ranges::find(kDifficulties, battle) - kDifficulties);
}

void ChallengeStageHandler::OnStart() {
    // Only looks at the value; GetAllStageInfo takes it when it chooses the tab.
    if (reopenOn.Get()) GetAllStageInfo();
}

SceneObject& ChallengeStageHandler::SlotsOf(::ChallengeStageState state) const {
    return *Pages.at(static_cast<std::size_t>(state))->content;
}

void ChallengeStageHandler::GetAllStageInfo() {
    StageInfoHandler* stages = StageInfoHandler::Instance();
    if (!stages) return;
    std::array<ChallengeLocks::Series, 3> won;
    for (std::size_t i = 0; i < won.size(); i++)
        for (const ChallengeStageClearInfo& info : *stages->ClearInfoList(kDifficulties[i]))
            won[i].push_back(info.ClearCheck == ClearCheck::Cleared);
    // Needs all three series at once, so the slots are built in a second loop.
    const auto locked = ChallengeLocks::After(won);

    for (std::size_t i = 0; i < won.size(); i++) {
        const auto state = static_cast<::ChallengeStageState>(i);
        SceneObject& slots = SlotsOf(state);
        slots.DestroyChildren();
        const auto& list = *stages->ClearInfoList(kDifficulties[i]);
        for (std::size_t k = 0; k < list.size(); k++) {
            SceneObject& slot = StageSlot.Create(slots);
            slot.name = fmt::format("{}Stage{}", EnumNames<::ChallengeStageState>::Of(state), list[k].StageNo);
            slot.Get<ChallengeStageSlot>()->SetChallengeStageSlot(list[k], locked[i][k]);
        }
    }
    ChallengePopup->SetShown(true);
    SelectTab(reopenOn.Take().value_or(::ChallengeStageState::Normal));
}

void ChallengeStageHandler::SelectTab(::ChallengeStageState state) {
    ChallengeStageState = state;
    for (std::size_t i = 0; i < Pages.size(); i++) Pages[i]->Object().SetShown(i == static_cast<std::size_t>(state));
    for (ChallengeStageTab* tab : TabContent->GetAllBelow<ChallengeStageTab>())
        tab->SetIsSelectTab(tab->ChallengeStageState == state);
    // The marker is centred on the middle tab: Normal lies at -316.2, Hard at 0 and Extreme at
    // 316.2.
    Tween::PositionX(*SelectTabImage, kTabDistance * (static_cast<float>(state) - 1), kSlideSeconds);
    SetScrollRectPosition();
}

// Vertical position 1 is the top and 0 the bottom. With content 1000 high, a view of 400 and a
// slot 100 high at -350, room is 600 and above is 300, so the share is 0.5 and the view goes to
// 0.53.
void ChallengeStageHandler::SetScrollRectPosition() {
    ScrollView& view = *Pages.at(static_cast<std::size_t>(ChallengeStageState));
    // The slots may have just been created or shown; their positions and sizes are read below and
    // have to be laid out first.
    Layout::Rebuild(view.Object());
    view.SetPosition({0.5f, 1});
    const auto slots = view.content->GetAllBelow<ChallengeStageSlot>();
    if (slots.empty()) return;
    const auto next = std::ranges::find(slots, ClearCheck::NotClear, [](const ChallengeStageSlot* slot) {
        return slot->ChallengeStageClearInfo.ClearCheck;
    });
    // The first stage not yet won, or the last one when all are won.
    const SceneObject& target = (next == slots.end() ? slots.back() : *next)->Object();
    const float room = view.ContentSize().y - view.ViewSize().y;
    // Content that fits the view stays at the top, and the division below never meets zero.
    if (room <= 0) return;
    const float above = std::abs(target.Position().y) - target.Size().y / 2;
    const float share = (room - above) / room;
    view.SetVerticalPosition(std::clamp(share, 0.0f, 1.0f) + kAboveNextStage);
}

void ChallengeStageHandler::Btn_ClosePopup() {
    ChallengePopup->SetShown(false);
    // The slots go with the menu; GetAllStageInfo creates them anew at the next opening.
    for (const auto& page : Pages) page->content->DestroyChildren();
}
