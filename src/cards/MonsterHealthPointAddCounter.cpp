/*
 * Counts a monster's rest down on its card, one real second at a time. EnableResurrectTime sets
 * the times and starts the routine, and OnShow starts it again from what remains. At the end the
 * routine switches itself off and raises Recovered.
 */
#include "cards/MonsterHealthPointAddCounter.h"

#include <algorithm>

#include "core/BaseDataLoadingHandler.h"
#include "core/records/MonsterItem.h"
#include "home/Recovery.h"
#include "platform/object/ClassInfo.h"

SCENE_COMPONENT(MonsterHealthPointAddCounter, ResurrectTimeText, ResurrectingMask)

namespace {

constexpr std::string_view kNoTime = "--:--";
constexpr float kOver = 0.1f;
constexpr float kPauseSeconds = 0.5f;  // the end is seen before the card changes

}  // namespace

void MonsterHealthPointAddCounter::EnableResurrectTime(const MonsterItem& monster) {
    const auto* kinds = BaseDataLoadingHandler::Instance();
    // Without the tables rarity is 0, so longest is 0 and the first tick clamps the remaining time
    // to 0.
    const int rarity = kinds ? kinds->GetMonsterBaseData(monster.MonsterNo)->Rarity : 0;
    longest = static_cast<float>(rarity) * Recovery::kSecondsPerStar;
    remaining = monster.TimeRemaining;
    CountingResurrectTime = true;
    OnShow();
}

void MonsterHealthPointAddCounter::OnShow() {
    if (!CountingResurrectTime) return;
    // The old routine stops first, or two would each take off a second.
    counting.Stop();
    counting = Run(Count());
}

void MonsterHealthPointAddCounter::DisableResurrectTime() {
    CountingResurrectTime = false;
    counting.Stop();
    if (ResurrectingMask) ResurrectingMask->SetShown(false);
}

Routine MonsterHealthPointAddCounter::Count() {
    ResurrectTimeText->text = kNoTime;
    if (remaining <= 0) co_return;
    while (remaining > kOver) {
        co_await RealSeconds(1);
        remaining = std::clamp(remaining - 1, 0.0f, longest);
        ResurrectTimeText->text = TimeText(remaining);
    }
    ResurrectTimeText->text = kNoTime;
    co_await RealSeconds(kPauseSeconds);
    // Switching off comes before the event, so a listener that starts a new count isn't undone.
    DisableResurrectTime();
    Recovered.Raise();
}

std::string MonsterHealthPointAddCounter::TimeText(float seconds) {
    // Fractions are cut off: 3909.7 becomes 3909, which gives 1 hour, 65 % 60 = 5 minutes and 9
    // seconds.
    const int whole = static_cast<int>(seconds);
    return fmt::format("{}:{:02}:{:02}", whole / 3600, whole / 60 % 60, whole % 60);
}
