/*
 * Carries the drawn monsters from a server reply to the scene that shows them. Take creates the
 * items and stores the reply's text; Load parses that text again, so it gives the draw that was
 * stored last. Splendour picks the lights by rarity.
 */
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
        // Both lists grow together, so the same index means the same monster in each.
        drawn.baseDatas.push_back(BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monster->MonsterNo));
    }
    return drawn;
}

const BaseData& DrawnMonsters::Best() const {
    // Needs at least one monster, so check for an empty draw first. Among equal rarities the first
    // one wins.
    return **std::ranges::max_element(baseDatas, {}, &BaseData::Rarity);
}

const Splendour& Splendour::Of(int rarity) {
    static constexpr Splendour kPlain{"#5FA8FF", {0.62f, 0.84f, 1, 1}, "ui/blank", "ui/blank", 4};
    static constexpr Splendour kGolden{"#FFB52E", {1.2f, 0.84f, 0.36f, 1}, "ui/rays", "ui/summon-shafts", 14};
    static constexpr Splendour kRoyal{"#FF4FD0", {1, 0.64f, 0.9f, 1}, "ui/rays", "ui/summon-shafts", 40};
    // Five stars and more are royal, four golden, anything below plain.
    return rarity >= 5 ? kRoyal : rarity == 4 ? kGolden : kPlain;
}

Templates::Values Splendour::Values() const {
    return {{"colour", std::string(colour)},
            {"rays", std::string(rays)},
            {"shafts", std::string(shafts)},
            {"sparks", std::to_string(sparksPerSecond)}};
}
