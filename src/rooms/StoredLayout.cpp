/*
 * Ties a mode to the four functions that read and write its floors' layouts, and clears the
 * entries for which a floor has no stand base. The tables are constants, so a pointer from Of
 * stays valid; it is null for a mode without a table. In the monsters' text a semicolon separates
 * the entries, and the position of an entry is the number of its stand base.
 */
#include "rooms/StoredLayout.h"

#include "core/records/MonsterItem.h"
#include "core/state/Monsters.h"
#include "core/state/Rooms.h"
#include "platform/Log.h"
#include "platform/text/Split.h"
#include "rooms/RoomLayout.h"

using namespace DataStorageHandler;

namespace {

constexpr StoredLayout kIdle = {GetIdleModeRoomMonsterInfo, SetIdleModeRoomMonsterInfo,
                                GetIdleModeRoomStandBasePositionInfo, SetIdleModeRoomStandBasePositionInfo};
constexpr StoredLayout kStage = {GetMainBattleModeRoomMonsterInfo, SetMainBattleModeRoomMonsterInfo,
                                 GetMainBattleModeRoomStandBasePositionInfo,
                                 SetMainBattleModeRoomStandBasePositionInfo};
constexpr StoredLayout kRobbery = {GetRobberyModeRoomMonsterInfo, SetRobberyModeRoomMonsterInfo,
                                   GetRobberyModeRoomStandBasePositionInfo, SetRobberyModeRoomStandBasePositionInfo};
constexpr StoredLayout kTrial = {GetTrialModeRoomMonsterInfo, SetTrialModeRoomMonsterInfo,
                                 GetTrialModeRoomStandBasePositionInfo, SetTrialModeRoomStandBasePositionInfo};
constexpr StoredLayout kOpponent = {GetPvPModeRoomMonsterInfo, SetPvPModeRoomMonsterInfo,
                                    GetPvPModeRoomStandBasePositionInfo, SetPvPModeRoomStandBasePositionInfo};

}  // namespace

const StoredLayout* StoredLayout::Of(GameStageMode mode) {
    switch (mode) {
        case GameStageMode::IdleMode:
            return &kIdle;
        case GameStageMode::StageMode:
            return &kStage;
        case GameStageMode::RobberyMode:
            return &kRobbery;
        case GameStageMode::TrialMode:
            return &kTrial;
        case GameStageMode::AttackOtherDruvanMode:
            return &kOpponent;
        default:
            return nullptr;
    }
}

std::vector<std::shared_ptr<MonsterItem>> StoredLayout::Trim(int floor, int standBases) const {
    const std::string layout = monsters(floor);
    const auto entries = Split(std::string_view(layout), ";");
    // Edits go to a copy, so that the text as it was read can show at the end whether a write is
    // needed.
    std::string trimmed = layout;
    std::vector<std::shared_ptr<MonsterItem>> leaving;
    // With 3 stand bases and 5 entries, only entries 3 and 4 are looked at.
    for (int i = standBases; i < static_cast<int>(entries.size()); i++) {
        const auto entry = entries[static_cast<std::size_t>(i)];
        const auto occupant = RoomLayout::ReadOccupant(entry);
        if (occupant && occupant->IsNobody()) continue;
        auto monster = occupant ? DataStorageHandler::GetMonsterItem(occupant->BagIndex) : nullptr;
        // An entry that can't be read leaves `monster` null, so testing that first keeps an empty
        // `occupant` from being used. A mismatched entry stays in the text as it is.
        if (!monster || !occupant->Is(*monster)) {
            Log::Error("RoomInfo資料格式錯誤: {}", entry);
            continue;
        }
        // Later turns still use indexes from the first split, so the entry is overwritten and not
        // cut out.
        trimmed = RoomLayout::WithEntry(trimmed, i, RoomLayout::kNobody);
        leaving.push_back(std::move(monster));
    }
    if (trimmed != layout) setMonsters(floor, trimmed);
    return leaving;
}
