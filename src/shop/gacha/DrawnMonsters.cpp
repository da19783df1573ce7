#include "shop/gacha/DrawnMonsters.h"

#include <algorithm>

#include "core/BaseDataLoadingHandler.h"
#include "core/ItemManager.h"
#include "core/records/GachaServerMonsterData.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "core/state/Battles.h"

void DrawnMonsters::Take(const std::string& json) {
    for (const auto& monster : JsonConverter::GetMonsterItemList(json))
        if (monster) ItemManager::CreateMonsterItemInfo(*monster);
    DataStorageHandler::SetServerDataInfo({json});
}

DrawnMonsters DrawnMonsters::Load() {
    DrawnMonsters drawn;
    const std::string text = DataStorageHandler::GetServerDataInfo().ServerMonsterInfo;
    if (text.empty()) return drawn;
    for (const auto& monster : JsonConverter::GetMonsterItemList(text)) {
        if (!monster) continue;
        drawn.monsterItems.push_back(monster);
        drawn.baseDatas.push_back(BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monster->MonsterNo));
    }
    return drawn;
}

int DrawnMonsters::HighestRarity() const {
    int highest = 0;
    for (const auto& kind : baseDatas) highest = std::max(highest, kind->Rarity);
    return highest;
}

const Splendour& Splendour::Of(int rarity) {
    static constexpr Splendour kPlain{"#5FA8FF", "ui/blank", 4};
    static constexpr Splendour kGolden{"#FFB52E", "ui/rays", 14};
    static constexpr Splendour kRoyal{"#FF4FD0", "ui/rays", 40};
    return rarity >= 5 ? kRoyal : rarity == 4 ? kGolden : kPlain;
}

Templates::Values Splendour::Values() const {
    return {{"colour", std::string(colour)}, {"rays", std::string(rays)}, {"sparks", std::to_string(sparksPerSecond)}};
}
