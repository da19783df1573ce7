// How a room follows its stored layout.

#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "grid/InstantiateMonsters.h"
#include "platform/Log.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/text/Split.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "rooms/RoomLayout.h"

namespace {

std::shared_ptr<MonsterItem> FindRecord(GameStageMode mode, int bagIndex) {
    if (mode != GameStageMode::AttackOtherDruvanMode) return DataStorageHandler::GetMonsterItem(bagIndex);
    const auto opponents = DataStorageHandler::GetPvPModeRoomMonsterItemList();
    const auto found =
        std::ranges::find_if(opponents, [&](const auto& monster) { return monster && monster->BagIndex == bagIndex; });
    return found == opponents.end() ? nullptr : *found;
}

bool SendsOthersToRest(GameStageMode mode) {
    return mode != GameStageMode::HeadHuntMode && mode != GameStageMode::AttackOtherDruvanMode;
}

std::shared_ptr<Treasure> ShowTreasure(SceneObject* slot, int id) {
    if (slot) slot->DestroyChildren();
    if (!slot || id <= 0) return nullptr;
    auto& display = slot->AddChild("Treasure").Add<Sprite>();
    display.picture = fmt::format("treasure/{}", id);
    display.sortingLayer = "Background";
    display.order = 4;
    return std::make_shared<Treasure>(DataStorageHandler::GetTreasure(id));
}

}  // namespace

void Room::SetCharacterStandBaseInfo(::GameStageMode mode, std::string_view monsterInfo, std::string_view positions) {
    if (monsterInfo.empty()) return;
    SetCharacterStandBasePosition(positions);
    SetCharacterStandBaseMonsterInfo(mode, monsterInfo);
}

void Room::SetCharacterStandBasePosition(std::string_view positions) {
    if (positions.empty()) return;
    const auto entries = Split(positions, ";");
    for (std::size_t i = 0; i < entries.size(); i++) {
        const auto position = RoomLayout::ReadPosition(entries[i]);
        if (!position)
            Log::Error("standbase_pos_info 資料無法轉換成float => {}", entries[i]);
        else if (i < CharacterStandBases.size())
            CharacterStandBases[i]->Object().SetWorldPosition(Inside(*position));
    }
}

void Room::SetCharacterStandBaseMonsterInfo(::GameStageMode mode, std::string_view monsterInfo) {
    const auto entries = Split(monsterInfo, ";");
    for (std::size_t i = 0; i < entries.size(); i++) {
        const auto occupant = RoomLayout::ReadOccupant(entries[i]);
        if (!occupant) {
            Log::Error("SetCharacterStandBaseInfo().monster_info 長度不正確 => {}", entries[i]);
        } else if (!occupant->IsNobody() && i < CharacterStandBases.size()) {
            const auto monster = FindRecord(mode, occupant->BagIndex);
            // Another monster may have its place in the bag by now.
            if (monster && occupant->Is(*monster)) PlaceMonster(*CharacterStandBases[i], mode, monster);
        }
    }
}

void Room::PlaceMonster(::CharacterStandBase& standBase, ::GameStageMode mode, std::shared_ptr<MonsterItem> monster) {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    if (!manager || manager->IsCharacterAlive(*monster)) return;
    standBase.MonsterNo = monster->MonsterNo;
    standBase.MonsterItem = std::move(monster);
    if (standBase.CharacterCore && SendsOthersToRest(mode)) SendToRestroom(*standBase.CharacterCore, mode);
    InstantiateMonsters::InstantiateMonster(standBase);
}

void Room::SendToRestroom(CharacterCore& monster, ::GameStageMode mode) {
    if (monster.MonsterItem) {
        const float maximum = monster.baseAbility.MaxHealthpoint;
        const float share = maximum > 0 ? monster.baseAbility.Healthpoint() / maximum : 1;
        if (mode == ::GameStageMode::IdleMode) monster.MonsterItem->HealthPointRate = std::min(share, 1.0f);
        DataStorageHandler::SetMonsterItem(*monster.MonsterItem, true);
    }
    Remove(monster);
    monster.Object().Destroy();
}

void Room::SetMonsterItemsHealthpoint() {
    for (const auto& base : CharacterStandBases) {
        if (!base->CharacterCore || !base->MonsterItem) continue;
        const BaseAbility& stats = base->CharacterCore->baseAbility;
        base->MonsterItem->HealthPointRate = stats.Healthpoint() / stats.MaxHealthpoint;
        DataStorageHandler::SetMonsterItem(*base->MonsterItem, true);
    }
}

void Room::SetRoomCharacterStandBasesObjectEnabling(bool enabling) {
    for (const auto& base : CharacterStandBases) base->Object().SetShown(enabling);
}

void Room::UpdateCharacterBasesPosition() {
    for (const auto& base : CharacterStandBases)
        if (base->CharacterCore) base->Object().SetWorldPosition(base->CharacterCore->Position());
}

void Room::SetAllCharacterCenterPosition() {
    for (CharacterCore* monster : Characters(CharacterGroup::DRUVAN))
        monster->SetCharacterCenterPositionToCharacterStandBase();
}

void Room::LoadEquipTreasureInfo(int left_treasure_id, int right_treasure_id) {
    LeftTreasure = ShowTreasure(LeftTreasureTransform.Get(), left_treasure_id);
    RightTreasure = ShowTreasure(RightTreasureTransform.Get(), right_treasure_id);
}
