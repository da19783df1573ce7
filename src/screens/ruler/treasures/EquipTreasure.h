#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/SingletonTool.h"
#include "ruler/KingStatus.h"

class EquipmentSlot;

/// The floors of the dungeon as the ruler's screen names them.
enum class FloorState : std::int32_t { DruvanFloor, Floor_1, Floor_2 };

/// The pedestals of one floor, left and right, and what stands on them.
class EquipTreasure : public SingletonTool<EquipTreasure> {
public:
    std::vector<Ref<EquipmentSlot>> equipmentSlots;
    /// One for each floor, from the throne downward.
    std::vector<Ref<SceneObject>> FloorTabs;

    ::FloorState FloorState = ::FloorState::DruvanFloor;

    void OnStart() override;

    void Btn_Selected(::FloorState floor);
    /// Those of the chosen floor; 0 for an empty pedestal.
    std::array<int, 2> OnThisFloor(const Pedestals& treasures) const;
    /// Onto the left pedestal if it is empty, else onto the right one. False when both are taken.
    bool Equip(int treasure);
    /// In place of another one.
    void Replace(int old, int treasure);
    void RemoveTreasure(int treasure);
    /// Tells what all treasures at work do.
    void Btn_OpenInfoDetail();

private:
    void LoadMaxFloor();
    void ShowFloor();
    void Send(const Pedestals& treasures);
};
