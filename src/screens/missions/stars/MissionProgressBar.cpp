/*
 * Draws a bar of stars with reward boxes for the daily and the beginner's missions. Both
 * subclasses take their lists from MissionHandler, turn them into a StarBar, set the slider and
 * spawn a box for each step in the bar's range. Every update from MissionHandler repeats this from
 * scratch, so no box outlives the data it was made from.
 */
#include "screens/missions/stars/MissionProgressBar.h"

#include <algorithm>
#include <cmath>

#include "platform/ui/Slider.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/stars/MissionTreasureBox.h"

SCENE_COMPONENT(DailyMissionProgressBar, Box, AllMissionClear_QuantityText, ProgressBar, SpawnContent)
SCENE_COMPONENT(BeginnerMissionProgressBar, Box, AllMissionClear_QuantityText, ProgressBar, SpawnContent)

namespace {

constexpr float kFinest = 4;  // of the small chests; the last step of all has a greater one

template <class Record>
std::vector<StarBar::Step> StepsOf(const std::vector<Record>& missions) {
    std::vector<StarBar::Step> steps;
    for (const Record& mission : missions) steps.push_back({mission.BonusValue, mission.GetCheck});
    return steps;
}

// The count of stars is read from the first record, which stands for the whole list; an empty list
// means 0.
template <class Record>
int StarsOf(const std::vector<Record>& missions) {
    return missions.empty() ? 0 : missions.front().NowValue;
}

}  // namespace

void MissionProgressBar::OnStart() {
    MissionHandler* missions = MissionHandler::Instance();
    if (!missions) return;
    missions->Updated.Subscribe(*this, [this] { CheckMission(); });
    // Draws what is already known, as the subscription only reports later changes.
    CheckMission();
}

void MissionProgressBar::SetBar(const StarBar& bar, int stars) {
    ProgressBar->SetRange(bar.minimum, bar.maximum);
    ProgressBar->SetValue(bar.value);
    AllMissionClear_QuantityText->text = std::to_string(stars);
    // The old boxes go here, so SetBar has to run before the first SpawnBox.
    SpawnContent->DestroyChildren();
}

SceneObject& MissionProgressBar::SpawnBox(const StarBar& bar, int position) {
    const float width = SpawnContent->Size().x;
    // `last` is exclusive. With first 0, last 5 and a width of 500, position 0 gives 0.2 and x
    // -150, position 4 gives 1 and x 250. The range must not be empty, or this divides by zero.
    const auto place = static_cast<float>(position - bar.first + 1) / static_cast<float>(bar.last - bar.first);
    // Five steps get the ranks 1, 2, 2, 3 and 4. With ten, the first would round to 0 and is
    // raised to 1.
    const int rank = std::max(1, static_cast<int>(std::lround(place * kFinest)));
    SceneObject& box = Box.Create(*SpawnContent, {{"rank", std::to_string(rank)}});
    box.SetPosition({width * place - width / 2, 0});
    return box;
}

void DailyMissionProgressBar::CheckMission() {
    const MissionHandler& missions = *MissionHandler::Instance();
    const auto& steps = missions.starbonus_info_list;
    const auto& premium = missions.starbonus_premium_info_list;
    const StarBar bar = StarBar::Daily(StepsOf(steps), StarsOf(steps));
    SetBar(bar, StarsOf(steps));
    for (int i = bar.first; i < bar.last; ++i) {
        const auto at = static_cast<std::size_t>(i);
        // The premium list may be shorter; a step without a counterpart counts as unachieved. The
        // last step is that of the whole list, not of the range on the bar.
        SpawnBox(bar, i).Get<MissionTreasureBox>()->SetDaily(
            steps[at], at < premium.size() ? premium[at].GetCheck : RewardGetCheck::Unachieved, at + 1 == steps.size());
    }
}

void BeginnerMissionProgressBar::CheckMission() {
    const auto& steps = MissionHandler::Instance()->beginner_starbonus_info_list;
    const StarBar bar = StarBar::Beginner(StepsOf(steps), StarsOf(steps));
    SetBar(bar, StarsOf(steps));
    for (int i = bar.first; i < bar.last; ++i) {
        const auto at = static_cast<std::size_t>(i);
        SpawnBox(bar, i).Get<MissionTreasureBox>()->SetBeginner(steps[at], at + 1 == steps.size());
    }
}
