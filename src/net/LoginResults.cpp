/*
 * Turns the replies at login into the player's stored state. Most functions first parse the reply
 * into local values and then write them inside one store transaction, so a parsing error in that
 * first part comes before any write. Where a reply is a full list, what it lacks is reset or
 * removed before or besides writing what it holds. The helpers at the top split the text formats;
 * the premium pass also raises an event for its listeners.
 */
#include "net/LoginResults.h"

#include <algorithm>

#include "core/records/Amounts.h"
#include "core/records/IdleModeInfo.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "core/state/Battles.h"
#include "core/state/Heroes.h"
#include "core/state/Items.h"
#include "core/state/Life.h"
#include "core/state/Monsters.h"
#include "core/state/Rooms.h"
#include "core/state/ServerTime.h"
#include "core/state/Values.h"
#include "platform/Geometry.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Floors.h"
#include "protocol/MonsterPens.h"
#include "protocol/ServerReply.h"
#include "protocol/replies/Ruler.h"

using namespace DataStorageHandler;

namespace {

constexpr int kHeroKinds = 60;
constexpr int kMostStages = 1000;

/// "stage-count,stage-count"
std::vector<Amount> ReadProgress(std::string_view field) {
    std::vector<Amount> progress;
    for (const auto entry : SplitFilled(field, ",")) {
        const auto values = Split(entry, "-");
        if (values.size() < 2) {
            Log::Error("資料格式錯誤 stage_list_data = {}", field);
        } else {
            // "2-15" means 15 for stage 2. The cap also bounds the loops that later mark each
            // level one by one.
            progress.push_back({Numbers::Int(values[0]), std::min(Numbers::Int(values[1]), kMostStages)});
        }
    }
    return progress;
}

/// Who stands on a stand base, and where that is, as rooms are stored.
struct Standing {
    std::string monster;
    std::string position;
};

Standing EmptyStandBase(int floor, int standBase) {
    const Floors::Place place = Floors::kStandBases.at(static_cast<std::size_t>(standBase));
    // Nobody is written as -1 for both monster and bag place. Each floor lies one floor height
    // lower than the one before, so floor 2 subtracts two heights.
    return {"-1,-1", fmt::format("{:.2f},{:.2f}", place.x, place.y - Floors::kHeight * static_cast<float>(floor))};
}

/// Rows: floor, stand base, place in the bag, monster, x, y.
Standing FindStanding(std::string_view rows, int floor, int standBase) {
    for (const auto row : Split(rows, ";")) {
        const auto values = Split(row, ",");
        // A cell that is no number equals no floor or stand base, so a broken row is passed over
        // like a short one.
        if (values.size() < 6 || Numbers::TryInt(values[0]) != floor || Numbers::TryInt(values[1]) != standBase)
            continue;
        // Monster and bag place change sides: the row "0,1,7,23,1.5,2" becomes "23,7" at "1.5,2".
        return {fmt::format("{},{}", values[3], values[2]), fmt::format("{},{}", values[4], values[5])};
    }
    return EmptyStandBase(floor, standBase);
}

/// Commas between quotation marks divide nothing.
std::vector<std::string> Cells(std::string_view row) {
    // There is one cell from the start, so even an empty row yields one. The quotation marks
    // themselves are dropped: 5,"1,0.5;2,0.3",10 gives three cells.
    std::vector<std::string> cells(1);
    bool isQuoted = false;
    for (const char sign : row) {
        if (sign == '"')
            isQuoted = !isQuoted;
        else if (sign == ',' && !isQuoted)
            cells.emplace_back();
        else
            cells.back() += sign;
    }
    return cells;
}

}  // namespace

namespace LoginResults {

void SetPremiumPassEnd(std::string_view limitDate) {
    // Stays false for an empty or unreadable date; the stored end date is then not touched, only
    // the ownership.
    bool isOwned = false;
    if (const auto end = Dates::Read(limitDate)) {
        const auto days = std::chrono::floor<std::chrono::days>(*end) - Dates::GameDay(ServerTime::Now());
        SetPremiumPassLimitDateString(limitDate);
        SetPremiumPassLimitDate(static_cast<int>(days.count()));
        // Whole days are counted, so on the last day the difference is 0 and the pass is still
        // owned; at -1 it is over.
        isOwned = days.count() >= 0;
    } else if (!limitDate.empty()) {
        Log::Error("無效的日期格式：{}", limitDate);
    }
    SetPremiumPass(isOwned);
    // Raised at every call, also when the ownership is the same as before.
    PremiumPassChanged().Raise();
}

Event<>& PremiumPassChanged() {
    static Event<> event;
    return event;
}

void SetLoginResult(const ServerReply& reply) {
    const auto account = Split(reply[LoginState::Account], ";");
    // A row with too few values throws here, before the transaction has begun.
    const int coins = Numbers::Int(account.at(1)), diamonds = Numbers::Int(account.at(2));
    const int logins = Numbers::Int(account.at(3));
    // An empty field leaves idle level and boss stage as they are, which a plain 0 would not.
    const auto mainBattle =
        reply[LoginState::MainBattle].empty()
            ? std::nullopt
            : std::optional(std::clamp(Numbers::Int(reply[LoginState::MainBattle]), 0, kMostStages));
    const auto robbery = ReadProgress(reply[LoginState::Robberies]);
    const auto headHunting = ReadProgress(reply[LoginState::HeadHunts]);

    const Store::Transaction together(Store::Player());
    SetCurrencyCoin(coins);
    SetCurrencyDiamond(diamonds);
    SetUserLoginCount(logins);
    SetPremiumPassEnd(reply[LoginState::PremiumPass]);
    if (mainBattle) {
        // With 20 stages the idle level becomes 15 and the next boss stage 21.
        SetIdleLevel(*mainBattle - 5);
        SetBossBattleStageNo(*mainBattle + 1);
    }
    // Has to come before the loops: they only add marks, so those of another account would remain.
    ForgetClearedDifficulties();
    for (const auto& [type, count] : robbery) {
        // Other numbers must not be cast to a stage type.
        if (type < 1 || type > 3) continue;
        for (int n = 1; n <= count; ++n) SetHasClearRobberyDifficult(static_cast<StageType>(type), n);
    }
    for (const auto& [stage, count] : headHunting) {
        for (int level = 1; level <= count; ++level) SetHasClearHeadHuntingDifficult(stage, level);
    }
}

void GetItemResult(const ServerReply& reply) {
    ItemDictionary items;
    int bagSize = MonsterPens::kFirstRoom;
    for (const auto& [item, quantity] : ReadAmounts(reply.Only())) {
        items[item] = quantity;
        bagSize += MonsterPens::RoomOf(item, quantity);
    }
    const Store::Transaction together(Store::Player());
    SetMaxBagNumCount(bagSize);
    // An empty reply doesn't wipe the stored items.
    if (!reply.Only().empty()) SetItemDictionary(items);
}

void GetStageRoomInfoResult(const ServerReply& reply) {
    const Store::Transaction together(Store::Player());
    for (const auto& [floor, type] : ReadAmounts(reply[OwnRooms::Rooms])) {
        SetStageModeRoomID(floor, type);
        // The idle dungeon has the same rooms; on a new device it has none of its own yet.
        if (!Store::Player().Has(GetRoomKey(floor, "idle_room_no"))) SetIdleModeRoomID(floor, type);
    }
    // Floors without a row are written too, as empty stand bases, which clears teams left from
    // earlier.
    for (int floor = 0; floor < Floors::kMost; ++floor) {
        std::vector<std::string> monsters, positions;
        for (int standBase = 0; standBase < std::ssize(Floors::kStandBases); ++standBase) {
            auto standing = FindStanding(reply[OwnRooms::Places], floor, standBase);
            monsters.push_back(std::move(standing.monster));
            positions.push_back(std::move(standing.position));
        }
        SetMainBattleModeRoomMonsterInfo(floor, fmt::format("{}", fmt::join(monsters, ";")));
        SetMainBattleModeRoomStandBasePositionInfo(floor, fmt::format("{}", fmt::join(positions, ";")));
    }
    std::vector<std::string_view> treasures;
    // Only the first value of each entry is kept: "12,3;15,1" is stored as "12,15".
    for (const auto entry : Split(reply[OwnRooms::Treasures], ";")) treasures.push_back(Split(entry, ",").front());
    SetEquipTreasure(fmt::format("{}", fmt::join(treasures, ",")));
}

void GetMonsterItemResult(const ServerReply& reply) {
    const auto monsters = JsonConverter::GetMonsterItemList(reply.Only());
    // A null entry is a monster that couldn't be read. Its owner may still have it, so with an
    // incomplete list nothing is removed.
    const bool isComplete = std::ranges::find(monsters, nullptr) == monsters.end();
    const auto isStillOwned = [&](const MonsterItem& old) {
        return std::ranges::any_of(monsters, [&](const auto& monster) { return monster && monster->IsSameAs(old); });
    };
    const Store::Transaction together(Store::Player());
    for (const auto& old : GetAllMonsterItems()) {
        if (isComplete && !isStillOwned(*old)) RemoveMonsterItem(*old);
    }
    // Starting from the stored place, the maximum can grow here but not shrink.
    int lastPlace = GetMonsterItemsMaxBagIndex();
    for (const auto& monster : monsters) {
        if (!monster) continue;
        // The device on which a monster fights knows its health best, unless the monster has just come here.
        SetMonsterItem(*monster, !GetMonsterItem(monster->BagIndex));
        lastPlace = std::max(lastPlace, monster->BagIndex);
    }
    SetMonsterItemsMaxBagIndex(lastPlace);
}

void GetTreasureResult(const ServerReply& reply) {
    std::vector<Treasure> treasures;
    for (const auto entry : Split(reply.Only(), ";")) {
        if (Split(entry, ",").size() >= 3) treasures.emplace_back(entry);
    }
    const Store::Transaction together(Store::Player());
    for (auto old : GetTreasures()) {
        // Already reset, so it needs no write.
        if (old.Quantity == 0 && old.Level <= 0) continue;
        old.Quantity = 0;
        old.Level = -1;
        SetTreasureDynamicInfo(old);
    }
    // After the reset, so that the listed treasures get their real quantity and level back.
    for (const auto& treasure : treasures) SetTreasureDynamicInfo(treasure);
}

void GetIdleModeSpawnEnemyInfoResult(std::string_view text) {
    std::vector<IdleModeInfo> infos;
    for (const auto line : Split(text, "\r\n")) {
        const auto cells = Cells(line);
        // Throws for a row with fewer than three cells, which also makes the access to the second
        // one below valid.
        IdleModeInfo info{.StageNo = Numbers::Int(cells.at(0)), .Quantity = Numbers::Int(cells.at(2))};
        for (const auto entry : Split(std::string_view(cells[1]), ";")) {
            const auto values = Split(entry, ",");
            // Entries without exactly two values, such as an empty one, are skipped without a log
            // line.
            if (values.size() != 2) continue;
            const auto hero = Numbers::TryInt(values[0]);
            const auto rate = Numbers::TryFloat(values[1]);
            if (hero && rate) {
                info.IdleModeEnemySpawnRateList.push_back({*hero, *rate});
            } else {
                Log::Error("格式錯誤: {}", entry);
            }
        }
        infos.push_back(std::move(info));
    }
    SetIdleModeInfoList(infos);
}

void GetHeroItemResult(const ServerReply& reply) {
    const auto heroes = ReadAmounts(reply.Only());
    const Store::Transaction together(Store::Player());
    for (int hero = 1; hero <= kHeroKinds; ++hero) {
        // Kinds that aren't in the reply go to 0; those already there are not written again.
        if (std::ranges::find(heroes, hero, &Amount::number) == heroes.end() && GetNewEnemyQuantity(hero) != 0) {
            SetNewEnemyQuantity(hero, 0);
        }
    }
    for (const auto& [hero, quantity] : heroes) SetNewEnemyQuantity(hero, quantity);
}

void GetStaticItemInfoResult(const ServerReply& reply) {
    const Store::Transaction together(Store::Player());
    // Nothing is cleared beforehand, unlike with the lists of what the player owns.
    for (const auto definition : SplitFilled(reply.Only(), ";")) SetItemInfo(Inventory(definition));
}

}  // namespace LoginResults
