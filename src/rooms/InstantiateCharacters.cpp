/*
 * Builds a fighter from a Newcomer record, as a monster of the player's side or as a hero.
 * InstantiateProcess first makes the scene object, then fills in its group, records, skills and
 * abilities, adds it to the room, and last sets up its body, health and skill triggers. The talent
 * sum read at the start feeds two later steps: GetSkills raises skill levels with it, and
 * SetMonsterInitShield grants an opening shield. For fighters other than the player's own monsters
 * that sum is 0, so neither step has an effect.
 */
#include "rooms/InstantiateCharacters.h"

#include <algorithm>
#include <array>

#include "combat/CharacterCore.h"
#include "combat/Talents.h"
#include "core/art/FigureTable.h"
#include "flow/PlayMode.h"
#include "platform/object/SceneObject.h"
#include "platform/overlap/OverlapShape.h"
#include "rooms/Room.h"
#include "rooms/TreasureEffectCalcHandler.h"
#include "skills/SkillManager.h"
#include "skills/SkillTriggerEventHandler.h"

namespace {

constexpr int kHeroLayer = 7;
constexpr int kMonsterLayer = 8;

constexpr int kOpeningShieldTalents = 100;
constexpr float kOpeningShieldDelay = 0.1f;
constexpr float kOpeningShieldShare = 0.15f;
constexpr float kOpeningShieldSeconds = 20;

/// The talent sums at which the first, second and third skill gain a level each.
constexpr int kSkillTalents[3][3] = {{20, 120, 150}, {40, 120, 160}, {60, 120, 170}};

float WalkInSpeed(CharacterType type) {
    switch (type) {
        case CharacterType::SPEED:
            return 3.5f;
        case CharacterType::RANGED:
            return 2;
        case CharacterType::ANGEL:
        case CharacterType::DEMON:
            return 3;
        default:
            return 2.8f;
    }
}

// Counts how many thresholds of the slot's row the sum has reached. A sum of 130 in slot 0 passes
// 20 and 120 but not 150, so the skill gains 2 levels. From the fourth slot on there is no row and
// no gain.
int SkillBonus(std::size_t slot, int talentSum) {
    if (slot >= std::size(kSkillTalents)) return 0;
    return static_cast<int>(std::ranges::count_if(kSkillTalents[slot], [&](int sum) { return talentSum >= sum; }));
}

SceneObject& MakeObject(const Newcomer& newcomer, Room& room, Vec2 place) {
    // A monster record decides the kind here, and again for the group and the skills, so a
    // newcomer that had both records would count as a monster throughout.
    const bool isMonster = newcomer.monsterItem != nullptr;
    SceneObject& object = room.Object().AddChild(isMonster ? "Monster" : "Enemy");
    object.name = fmt::format("{}-{}({})", object.name, newcomer.baseData->No, object.Id());
    object.tag = isMonster ? "Monster" : "Enemy";
    object.layer = isMonster ? kMonsterLayer : kHeroLayer;
    object.SetWorldPosition(place);
    // A scale of zero or less in the kind's data stands for normal size.
    object.SetScale(newcomer.baseData->Scale > 0 ? newcomer.baseData->Scale : 1);
    return object;
}

void SetMonsterInitShield(CharacterCore& monster, int talentSum) {
    if (talentSum < kOpeningShieldTalents) return;
    // The amount is captured by value, so it follows the maximum health at the time of this call
    // and not at the end of the delay. A maximum of 1000 gives a shield of 150 for 20 seconds.
    monster.After(kOpeningShieldDelay, [&monster, value = monster.baseAbility.MaxHealthpoint * kOpeningShieldShare] {
        monster.CharacterStatusHandler.Set(StatusValue::Shield_A, value);
        monster.CharacterStatusHandler.Set(StatusTime::Shield_A, kOpeningShieldSeconds);
    });
}

}  // namespace

CharacterCore& InstantiateCharacters::InstantiateProcess(const Newcomer& newcomer, Room& room, Vec2 place) {
    auto& fighter = MakeObject(newcomer, room, place).Add<CharacterCore>();
    fighter.CharacterGroup = newcomer.monsterItem ? CharacterGroup::DRUVAN : CharacterGroup::ENEMY;
    const bool hasTalents = fighter.IsMonster() && fighter.IsPlayers();
    const int talentSum = hasTalents ? Talents::Stored().Sum() : 0;
    fighter.MonsterItem = newcomer.monsterItem;
    fighter.EnemyItem = newcomer.enemyItem;
    fighter.skills = GetSkills(newcomer.monsterItem.get(), newcomer.enemyItem.get(), talentSum);
    fighter.PrepareBattleMoveSpeed = WalkInSpeed(newcomer.baseData->CharacterType);
    fighter.baseAbility.BaseAbilityInitialization(newcomer.baseData, newcomer.statsMode, newcomer.monsterItem.get(),
                                                  newcomer.enemyItem.get(), hasTalents);
    room.Add(fighter);
    fighter.Body.Build(newcomer.baseData->PrefabAddress);
    if (PlayMode::Now().hasTreasures) TreasureEffectCalcHandler::SetRoomTreasureEffect(fighter);
    fighter.HealthCalculatingHandler.Build();
    fighter.Body.SetWalking(false);
    for (const auto& skill : fighter.skills)
        fighter.Object().Add<SkillTriggerEventHandler>().InitializedSkillSetting(skill, fighter);
    if (fighter.IsMonster()) SetMonsterInitShield(fighter, talentSum);
    return fighter;
}

std::vector<std::shared_ptr<Skill>> InstantiateCharacters::GetSkills(const MonsterItem* monster, const EnemyItem* hero,
                                                                     int talentSum) {
    SkillManager* manager = SkillManager::Instance();
    if (!manager || (!monster && !hero)) return {};
    const std::vector<int>& numbers = monster ? monster->SkillSerialNumbers : hero->SkillSerialNumbers;
    const std::vector<int>& levels = monster ? monster->SkillLevels : hero->SkillLevels;
    std::vector<std::shared_ptr<Skill>> skills;
    for (std::size_t i = 0; i < std::min(numbers.size(), levels.size()); i++) {
        // The bonus is added before the check for zero, so a monster's skill stored at level 0
        // still appears once its talents give it a level. Heroes keep the stored level.
        const int level = levels[i] + (monster ? SkillBonus(i, talentSum) : 0);
        const auto skill = level > 0 ? manager->GetSkill(numbers[i], level) : nullptr;
        // Each fighter gets its own copy, so changes to its skill don't reach the one the manager
        // handed out.
        if (skill) skills.push_back(std::make_shared<Skill>(*skill));
    }
    return skills;
}
