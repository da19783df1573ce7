/*
 * Fills the parameter records from comma-separated lists. Each constructor passes its fields to
 * ReadList in the order in which the data has them, and the type of a field picks the Read that
 * converts its item. Changing the order of the arguments therefore changes the meaning of existing
 * skill lines.
 */
#include "skills/SkillParameters.h"

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

void Read(std::string_view item, float& field) {
    field = Numbers::Float(item);
}
void Read(std::string_view item, int& field) {
    field = Numbers::Int(item);
}
// The number is cast without a check that CharacterStatus has such a value.
void Read(std::string_view item, CharacterStatus& field) {
    field = static_cast<CharacterStatus>(Numbers::Int(item));
}

// The fold over the comma operator runs strictly from left to right, so the shared index pairs
// items with fields in order. For a hit, "120,0,0.5" sets Damage to 120, TrueDamage to 0 and Delay
// to 0.5, and the status fields keep their defaults.
template <class... Fields>
void ReadList(std::string_view list, Fields&... fields) {
    const auto items = Split(list, ",");
    std::size_t next = 0;
    const auto readNext = [&](auto& field) {
        if (next < items.size()) Read(items[next++], field);
    };
    (readNext(fields), ...);
}

}  // namespace

DirectDamageParameter::DirectDamageParameter(std::string_view list) {
    ReadList(list, Damage, TrueDamage, Delay,                                                                    //
             CharacterStatus01_Probability, CharacterStatus01, CharacterStatus01_Time, CharacterStatus01_Value,  //
             CharacterStatus02_Probability, CharacterStatus02, CharacterStatus02_Time, CharacterStatus02_Value);
}

ProjectileParameter::ProjectileParameter(std::string_view list) {
    ReadList(list, Size, Speed, Quantity);
}

EffectAreaParameter::EffectAreaParameter(std::string_view list) {
    ReadList(list, AreaSize, AreaDuration, AreaInterval, AreaDamageDuration);
}

SelfBoostingParameter::SelfBoostingParameter(std::string_view list) {
    ReadList(list, HealthPoint, Attack, Defense, Dodge, AttackSpeed, AttackRange, SearchRange, MoveSpeed);
}

SummonParameter::SummonParameter(std::string_view list) {
    ReadList(list, monster_no, enemy_no, parameter_01, parameter_02, parameter_03, parameter_04);
}
