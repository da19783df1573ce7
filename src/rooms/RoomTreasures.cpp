/*
 * Reads fight modifiers from a room's two slots by treasure ID; when neither slot holds the right
 * one, the result is neutral, 0 for the addition and 1 for the share.
 */
#include "rooms/RoomTreasures.h"

#include "combat/DamageCalculator.h"
#include "rooms/Room.h"

namespace {

constexpr int kLessSkillDamage = 1;
constexpr int kMoreSkillDamage = 2;
constexpr int kNoTypeTriangle = 31;
constexpr float kSkillDamagePerLevel = 0.05f;

const Treasure* Find(const Room& room, int id) {
    // The left slot wins if both hold the ID, and the address is good only while the room keeps
    // that treasure.
    for (const auto& treasure : {room.LeftTreasure, room.RightTreasure})
        if (treasure && treasure->ID == id) return treasure.get();
    return nullptr;
}

}  // namespace

float RoomTreasures::SkillDamageEffect(const Room& room) {
    const auto effect = [&](int id) {
        const Treasure* treasure = Find(room, id);
        // Levels count from 0, so level 3 gives 0.05 * 4 = 0.2.
        return treasure ? kSkillDamagePerLevel * static_cast<float>(treasure->Level + 1) : 0;
    };
    return effect(kMoreSkillDamage) - effect(kLessSkillDamage);
}

float RoomTreasures::TypeTriangleShare(const Room& room) {
    const Treasure* treasure = Find(room, kNoTypeTriangle);
    return treasure ? DamageCalculator::GetAttributeBonusTreasureEffectValue(treasure->Level) : 1;
}
