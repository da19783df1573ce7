/*
 * Writes the saved state down as plain text, so that a test can compare two moments with one
 * string comparison. One function gathers what the server holds, the other the idle rooms of the
 * device, which shows on which side a difference lies. Both read the storage at the moment of the
 * call.
 */
#pragma once

#include <fmt/format.h>

#include <string>

#include "combat/Talents.h"
#include "core/DataStorageHandler.h"
#include "core/records/MonsterItem.h"

/// All that the player has, as a text to compare.
namespace Belongings {

using namespace DataStorageHandler;

/// What the server keeps for the player.
inline std::string OnTheServer() {
    std::string text =
        fmt::format("coins {} diamonds {} stage {} level {} experience {} treasures {} items", GetCurrencyCoin(),
                    GetCurrencyDiamond(), GetBossBattleStageNo(), GetDruvanLevel(), GetDruvanExp(), GetEquipTreasure());
    // Items with a quantity of zero are left out, so one that was used up reads the same as one
    // never owned. The text follows the dictionary's own order.
    for (const auto& [item, quantity] : GetItemDictionary())
        if (quantity != 0) text += fmt::format(" {}:{}", item, quantity);
    text += " monsters";
    for (const auto& monster : GetAllMonsterItems())
        text += fmt::format(" {}:{}@{}", monster->BagIndex, monster->MonsterNo, monster->Level);
    text += " heroes";
    for (int hero = 1; hero <= 60; ++hero)
        if (const int quantity = GetNewEnemyQuantity(hero)) text += fmt::format(" {}:{}", hero, quantity);
    text += " treasures";
    for (const Treasure& treasure : GetTreasures())
        if (treasure.Level > 0) text += fmt::format(" {}@{}", treasure.ID, treasure.Level);
    text += fmt::format(" talents {} beds {} name {} won", Talents::Stored().Sum(), GetMaxBagNumCount(), GetUserName());
    for (int kind = 1; kind <= 9; ++kind)
        for (int level = 1; level <= 3; ++level) {
            // Robberies are read for kinds 1 to 3 only, hunts for all nine: kind 5 at level 2 can
            // add "hunt 5-2", but no robbery.
            if (kind <= 3 && GetHasClearRobberyDifficult(static_cast<StageType>(kind), level))
                text += fmt::format(" robbery {}-{}", kind, level);
            if (GetHasClearHeadHuntingDifficult(kind, level)) text += fmt::format(" hunt {}-{}", kind, level);
        }
    text += " rooms";
    for (const int floor : {0, 1, 2})
        text += fmt::format(" {} {}", GetStageModeRoomID(floor), GetMainBattleModeRoomMonsterInfo(floor));
    return text;
}

/// What only this device keeps.
inline std::string OnThisDevice() {
    std::string text;
    for (const int floor : {0, 1, 2})
        text += fmt::format("{} {} ", GetIdleModeRoomID(floor), GetIdleModeRoomMonsterInfo(floor));
    return text;
}

}  // namespace Belongings
