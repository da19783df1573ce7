/*
 * Turns the player's layouts into the text the server receives, and writes the stand bases'
 * present places back into storage. Stored layouts hold one entry per position, separated by
 * semicolons, and an entry's index is the number by which its stand base is looked up. Where the
 * current room manager has that base, its place in the scene wins, otherwise a stored place is
 * used. Entries that can't be matched to a monster are logged and left out, whereas an unreadable
 * position makes the storing of places stop and reset.
 */
#include "rooms/LayoutUpload.h"

#include <cmath>

#include "core/records/MonsterItem.h"
#include "core/state/Items.h"
#include "core/state/Monsters.h"
#include "core/state/Rooms.h"
#include "flow/PlayMode.h"
#include "platform/Log.h"
#include "platform/object/SceneObject.h"
#include "platform/text/Split.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/DefaultLayouts.h"
#include "rooms/IRoomManager.h"
#include "rooms/RoomLayout.h"
#include "rooms/StoredLayout.h"

namespace {

int FloorsInPlay() {
    return PlayMode::Now().isInRulersRoomOnly ? 1 : DataStorageHandler::GetMaxFloor();
}

std::optional<Vec2> PresentPosition(int floor, int position) {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    const CharacterStandBase* base = manager ? manager->GetCharacterStandBase(floor, position) : nullptr;
    if (!base) return {};
    return base->Object().WorldPosition();
}

Vec2 StoredStagePosition(int floor, std::size_t position) {
    // The text is held in a local so that it outlives the entries split from a view of it.
    const std::string layout = DataStorageHandler::GetMainBattleModeRoomStandBasePositionInfo(floor);
    const auto entries = Split(std::string_view(layout), ";");
    return position < entries.size() ? RoomLayout::ReadPosition(entries[position]).value_or(Vec2()) : Vec2();
}

/// To one decimal, halves to the even neighbour.
float Rounded(float value) {
    // With the usual rounding mode 0.25 becomes 0.2 and 0.75 becomes 0.8.
    return std::nearbyint(value * 10) / 10;
}

/// None when a stored number can't be read; entries without two numbers are left out.
std::optional<std::string> PresentPositions(int floor, std::string_view stored) {
    std::vector<std::string> present;
    const auto entries = Split(stored, ";");
    for (std::size_t i = 0; i < entries.size(); i++) {
        if (entries[i].find(',') == std::string_view::npos) continue;
        const auto kept = RoomLayout::ReadPosition(entries[i]);
        if (!kept) return {};
        // The index still counts entries skipped above, so the stand base asked for is the one of
        // this entry. Without such a base the stored place is written again, unrounded.
        const auto now = PresentPosition(floor, static_cast<int>(i));
        present.push_back(RoomLayout::Entry(now ? Vec2{Rounded(now->x), Rounded(now->y)} : *kept));
    }
    return fmt::format("{}", fmt::join(present, ";"));
}

}  // namespace

std::string RoomPathingHelper::GetIdleModeRoomIDList() {
    std::vector<std::string> entries;
    // The bound is inclusive: with a maximum of 3 floors the list has four entries, for floors 0
    // to 3.
    for (int floor = 0; floor <= DataStorageHandler::GetMaxFloor(); floor++)
        entries.push_back(fmt::format("{},{}", floor, DataStorageHandler::GetIdleModeRoomID(floor)));
    return fmt::format("{}", fmt::join(entries, ";"));
}

std::string RoomPathingHelper::GetRoomMonsterList(GameStageMode mode) {
    const StoredLayout* stored = StoredLayout::Of(mode);
    if (!stored || mode == GameStageMode::AttackOtherDruvanMode) {
        Log::Error("GameStageMode index is out of range");
        return {};
    }
    // The home dungeon lives on behind other scenes; its stand bases say nothing about another mode.
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    // Places in the scene are used just when the open manager runs the mode asked for. For another
    // mode the list is built from storage alone.
    const bool isOpen = manager && manager->Mode() == mode;
    std::vector<std::string> placed;
    for (int floor = 0; floor < FloorsInPlay(); floor++) {
        const std::string layout = stored->monsters(floor);
        const auto entries = Split(std::string_view(layout), ";");
        for (std::size_t i = 0; i < entries.size(); i++) {
            // An empty position is normal and skipped in silence. An unreadable entry, a bag index
            // without a monster, and a monster that differs from the one the entry names all end
            // in the log.
            const auto occupant = RoomLayout::ReadOccupant(entries[i]);
            if (occupant && occupant->IsNobody()) continue;
            const auto monster = occupant ? DataStorageHandler::GetMonsterItem(occupant->BagIndex) : nullptr;
            if (!monster || !occupant->Is(*monster)) {
                Log::Error("RoomInfo資料格式錯誤: {}", entries[i]);
                continue;
            }
            const auto present = isOpen ? PresentPosition(floor, static_cast<int>(i)) : std::nullopt;
            // The fallback is the place in the main battle mode's layout, or the origin if that
            // has no readable entry. Floor and position count from 0, so the fourth position of
            // the first floor begins with "0,3".
            const Vec2 place = present.value_or(StoredStagePosition(floor, i));
            placed.push_back(fmt::format("{},{},{},{},{}", floor, i, monster->BagIndex, monster->MonsterNo,
                                         RoomLayout::Entry(place)));
        }
    }
    return fmt::format("{}", fmt::join(placed, ";"));
}

void RoomPathingHelper::SetCurrentModeRoomCharacterStandBasePosition() {
    const PlayMode& now = PlayMode::Now();
    // Nothing is stored outside a mode, or while the player leads the heroes.
    if (!now.mode || now.leadsHeroes) return;
    const StoredLayout& stored = *StoredLayout::Of(*now.mode);
    for (int floor = 0; floor < FloorsInPlay(); floor++) {
        const auto positions = PresentPositions(floor, stored.positions(floor));
        if (!positions) {
            Log::Error("RoomPathingHelper.SetCurrentModeRoomCharacterStandBasePosition().Exception = {}",
                       stored.positions(floor));
            // The loop ends with the reset, so no later floor is written over the places it
            // restores.
            return ResetRoomMonsterPosInfo();
        }
        stored.setPositions(floor, *positions);
    }
}
