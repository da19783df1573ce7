/*
 * Writes a resting monster's remaining time once a second, counting on a number of its own and not
 * changing the monster, then hides itself and refreshes the bag.
 */
#include "rooms/bag/MonsterHealthPointAddCounter.h"

#include <algorithm>

#include "platform/object/SceneObject.h"
#include "rooms/bag/FloatingBagManager.h"
#include "rooms/bag/Recovery.h"

SCENE_COMPONENT(MonsterHealthPointAddCounter, ResurrectTimeText)

void MonsterHealthPointAddCounter::EnableResurrectTime(std::shared_ptr<MonsterItem> monster) {
    Object().SetShown(true);
    // A count for an earlier monster may still run, and both would write to the same text.
    StopRoutines();
    Run(Count(std::move(monster)));
}

Routine MonsterHealthPointAddCounter::Count(std::shared_ptr<MonsterItem> monster) {
    for (float left = std::min(monster->TimeRemaining, Recovery::FullRest(*monster)); left > 0.1f;) {
        const int seconds = static_cast<int>(left);
        // 3725 seconds read 1:02:05.
        ResurrectTimeText->text = fmt::format("{}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
        co_await RealSeconds(1);
        left = std::max(left - 1, 0.0f);
    }
    ResurrectTimeText->text = "--:--";
    co_await RealSeconds(0.5f);
    Object().SetShown(false);
    if (FloatingBagManager* bag = FloatingBagManager::Instance(); bag && bag->CharacterStandBase)
        bag->SetSlots(*bag->CharacterStandBase);
}
