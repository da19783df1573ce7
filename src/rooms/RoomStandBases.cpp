// How a room follows its stored layout.

#include <algorithm>

#include "combat/CharacterCore.h"
#include "core/state/Monsters.h"
#include "core/state/Rooms.h"
#include "flow/PlayState.h"
#include "platform/Log.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/text/Split.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "rooms/InstantiateMonsters.h"
#include "rooms/PlaceOnSquare.h"
#include "rooms/Room.h"
#include "rooms/RoomLayout.h"

namespace {

// Opponents' monsters have a list of their own, whose bag numbers may equal those of the player's
// monsters, so the mode decides where to look. The result can be null.
std::shared_ptr<MonsterItem> FindRecord(GameStageMode mode, int bagIndex) {
    if (mode != GameStageMode::AttackOtherDruvanMode) return DataStorageHandler::GetMonsterItem(bagIndex);
    const auto opponents = DataStorageHandler::GetPvPModeRoomMonsterItemList();
    const auto found =
        std::ranges::find_if(opponents, [&](const auto& monster) { return monster && monster->BagIndex == bagIndex; });
    return found == opponents.end() ? nullptr : *found;
}

/// All else in its record may have changed elsewhere, and the monster may even be gone.
void StoreHealth(const CharacterCore& monster) {
    const auto stored =
        monster.MonsterItem ? DataStorageHandler::GetMonsterItem(monster.MonsterItem->BagIndex) : nullptr;
    // The bag place alone proves nothing: if another monster has it by now, that one would get
    // this one's health.
    if (!stored || !stored->IsSameAs(*monster.MonsterItem)) return;
    stored->HealthPointRate = monster.baseAbility.HealthShare();
    DataStorageHandler::SetMonsterItem(*stored, true);
}

/// Whether one of the player's own monsters stands there; an opponent's may have the same place in its bag.
bool IsFor(const CharacterStandBase& standBase, const MonsterItem& monster) {
    return standBase.GameStageMode != GameStageMode::AttackOtherDruvanMode && standBase.MonsterItem &&
           standBase.MonsterItem->IsSameAs(monster);
}

std::shared_ptr<Treasure> ShowTreasure(SceneObject* slot, const Treasure& treasure) {
    // Comes before the check of the ID, so that a treasure with ID 0 empties the slot.
    if (slot) slot->DestroyChildren();
    if (!slot || treasure.ID <= 0) return nullptr;
    auto& display = slot->AddChild("Treasure").Add<Sprite>();
    display.picture = fmt::format("treasure/{}", treasure.ID);
    display.sortingLayer = "Background";
    display.order = 4;
    return std::make_shared<Treasure>(treasure);
}

}  // namespace

void Room::SetCharacterStandBaseInfo(::GameStageMode mode, std::string_view monsterInfo, std::string_view positions) {
    // Empty text means that there is nothing to follow, and even the positions are skipped. A
    // floor without monsters has entries such as "-1,-1;-1,-1" and does go on.
    if (monsterInfo.empty()) return;
    // Stand bases move first, so that monsters are created when their places are settled.
    SetCharacterStandBasePosition(positions);
    SetCharacterStandBaseMonsterInfo(mode, monsterInfo);
}

void Room::SetCharacterStandBasePosition(std::string_view positions) {
    if (positions.empty()) return;
    const auto entries = Split(positions, ";");
    // An unreadable entry is logged and its stand base stays where it was. Entries beyond the last
    // stand base are ignored.
    for (std::size_t i = 0; i < entries.size(); i++) {
        const auto position = RoomLayout::ReadPosition(entries[i]);
        if (!position)
            Log::Error("standbase_pos_info 資料無法轉換成float => {}", entries[i]);
        else if (i < CharacterStandBases.size())
            CharacterStandBases[i]->Object().SetWorldPosition(*position);
    }
    // Waits until all stored positions are set, so that the call never gets a room in which some
    // stand bases have moved and others not.
    for (const auto& standBase : CharacterStandBases) PlaceOnFreeGround(*this, *standBase);
}

void Room::SetCharacterStandBaseMonsterInfo(::GameStageMode mode, std::string_view monsterInfo) {
    // The wanted occupants, one slot for each stand base, are gathered before anyone moves. With
    // two stand bases, "5,12;-1,-1;7,3" puts the record at bag place 12 into slot 0 if its number
    // is still 5, leaves slot 1 null and ignores the third entry.
    std::vector<std::shared_ptr<MonsterItem>> placed(CharacterStandBases.size());
    const auto entries = Split(monsterInfo, ";");
    for (std::size_t i = 0; i < entries.size(); i++) {
        const auto occupant = RoomLayout::ReadOccupant(entries[i]);
        if (!occupant) {
            Log::Error("SetCharacterStandBaseInfo().monster_info 長度不正確 => {}", entries[i]);
        } else if (!occupant->IsNobody() && i < placed.size()) {
            const auto monster = FindRecord(mode, occupant->BagIndex);
            // Another monster may have its place in the bag by now.
            if (monster && occupant->Is(*monster)) placed[i] = monster;
        }
    }
    // All must leave before anyone is placed. If two monsters swap stand bases, a single pass
    // would try to place the second while it is still alive on its old one, and PlaceMonster would
    // refuse it.
    for (std::size_t i = 0; i < placed.size(); i++) Vacate(*CharacterStandBases[i], mode, placed[i].get());
    for (std::size_t i = 0; i < placed.size(); i++)
        if (placed[i]) PlaceMonster(*CharacterStandBases[i], placed[i]);
}

void Room::Vacate(::CharacterStandBase& standBase, ::GameStageMode mode, const MonsterItem* next) {
    const auto& present = standBase.MonsterItem;
    // A monster that stays keeps its character, so loading an unchanged layout disturbs nobody.
    if (!present || (next && next->IsSameAs(*present))) return;
    if (standBase.CharacterCore) SendToRestroom(*standBase.CharacterCore, mode);
    standBase.MonsterNo = 0;
    standBase.MonsterItem = nullptr;
}

void Room::PlaceMonster(::CharacterStandBase& standBase, std::shared_ptr<MonsterItem> monster) {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    // A monster alive on any floor of the current manager is not created twice. This also covers
    // one that Vacate has just let stay; its stand base keeps the record it had.
    if (!manager || manager->IsCharacterAlive(*monster)) return;
    // The number is read before the move below, which leaves the pointer null.
    standBase.MonsterNo = monster->MonsterNo;
    standBase.MonsterItem = std::move(monster);
    InstantiateMonsters::InstantiateMonster(standBase, *this);
}

void Room::SendToRestroom(CharacterCore& monster, ::GameStageMode mode) {
    // Health has to be saved while the character still exists. In other modes it is not stored.
    if (mode == ::GameStageMode::IdleMode) StoreHealth(monster);
    TakeAway(monster);
}

void Room::RenewMonsters() {
    for (const auto& base : CharacterStandBases) Renew(*base);
}

void Room::Renew(::CharacterStandBase& standBase) {
    if (!standBase.CharacterCore || !standBase.MonsterItem) return;
    // The record carries the health over from the old character to the new one, so it must be
    // written before TakeAway.
    standBase.MonsterItem->HealthPointRate = standBase.CharacterCore->baseAbility.HealthShare();
    TakeAway(*standBase.CharacterCore);
    InstantiateMonsters::InstantiateMonster(standBase, *this);
}

void Room::TakeGrown(const std::shared_ptr<MonsterItem>& monster) {
    for (const auto& base : CharacterStandBases) {
        if (!IsFor(*base, *monster)) continue;
        // The stand base gets its own copy, even during a fight; only the exchange of the
        // character is put off then.
        base->MonsterItem = std::make_shared<MonsterItem>(*monster);
        // Null for every mode but IdleMode, which leaves only the second half of the test below.
        const IRoomManager* home = RoomManagerResolver::HomeManager(base->GameStageMode);
        // Enemies on any floor of the home count, not just those in this room.
        const bool isFighting = (home && home->GetAnyEnemyAlive()) || (IsLive() && PlayState::Allows(Play::Act));
        if (isFighting || !base->CharacterCore) continue;
        // Behind another scene it waits for the next look at the layout.
        IsLive() ? Renew(*base) : TakeAway(*base->CharacterCore);
    }
}

void Room::Forget(const std::shared_ptr<MonsterItem>& monster) {
    for (const auto& base : CharacterStandBases) {
        if (!IsFor(*base, *monster)) continue;
        // The character goes without its health being stored, and before the stand base is
        // cleared. The stored layout is not changed here.
        if (base->CharacterCore) TakeAway(*base->CharacterCore);
        base->MonsterNo = 0;
        base->MonsterItem = nullptr;
    }
}

void Room::SetMonsterItemsHealthpoint() {
    for (const auto& base : CharacterStandBases)
        if (base->CharacterCore) StoreHealth(*base->CharacterCore);
}

void Room::SetRoomCharacterStandBasesObjectEnabling(bool enabling) {
    for (const auto& base : CharacterStandBases) base->Object().SetShown(enabling);
}

void Room::UpdateCharacterBasesPosition() {
    // The stand bases follow their characters, and those without one stay put. Finding free ground
    // is left to a second loop, when all of them have moved.
    for (const auto& base : CharacterStandBases)
        if (base->CharacterCore) base->Object().SetWorldPosition(base->CharacterCore->Position());
    for (const auto& base : CharacterStandBases)
        if (base->CharacterCore) PlaceOnFreeGround(*this, *base);
}

void Room::SetAllCharacterCenterPosition() {
    for (CharacterCore* monster : Characters(CharacterGroup::DRUVAN))
        monster->SetCharacterCenterPositionToCharacterStandBase();
}

void Room::LoadEquipTreasureInfo(const Treasure& left, const Treasure& right) {
    // Assigned even when the result is null, so that a removed treasure does not linger in the
    // room.
    LeftTreasure = ShowTreasure(LeftTreasureTransform.Get(), left);
    RightTreasure = ShowTreasure(RightTreasureTransform.Get(), right);
}
