#pragma once

#include "platform/Geometry.h"
#include "platform/object/Component.h"

class CharacterCore;
class Room;
struct Treasure;

/// Some treasures cast a spell from their slot again and again while a fight runs on their floor, and one greets every
/// hero with poison.
class TreasureSkills : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;

private:
    void Count(const Treasure* treasure, Vec2 slot, float& timeNow);
    void Trigger(const Treasure& treasure, Vec2 slot);
    void ShootFireBall(int level, Vec2 slot);
    Routine ShootIceBalls(int level, Vec2 slot);
    Routine Thunderstrike(int level);
    void ShieldMonsters(int level);
    void OnEnemyEnterRoom(CharacterCore& hero);

    float LeftTimeNow = 0;
    float RightTimeNow = 0;
};
