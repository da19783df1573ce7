/*
 * Picks the fighters that a skill reaches and decides whether a cast may begin. The lists come
 * from the caster's search handler, or from its room where distance does not matter, and are
 * narrowed by CharacterGroup. SkillTriggerEventHandler asks IsSkillTargetAvailable before it
 * casts, while the families gather their victims again during the cast, so by then a list may have
 * become empty.
 */
#include "skills/SkillTargets.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "rooms/Room.h"
#include "skills/SkillFamily.h"

namespace {

std::vector<CharacterCore*> OnlyOpponents(std::vector<CharacterCore*> characters, const CharacterCore& caster) {
    // Erasing keeps the order of those that stay, so a list sorted by distance is still sorted.
    std::erase_if(characters, [&](const CharacterCore* each) { return each->CharacterGroup == caster.CharacterGroup; });
    return characters;
}

}  // namespace

bool IsSkillTargetAvailable(const CharacterCore& caster, const Skill& skill) {
    if (caster.fingerChoosing || caster.PreparingBattle) return false;
    const auto canCast = SkillFamily::ActionOf(skill.SkillContent.SkillContentType).canCast;
    // A kind without a canCast check passes even with nobody around; its cast must cope with an
    // empty list.
    return !canCast || canCast(caster, skill);
}

std::vector<CharacterCore*> SkillTargets::OpponentsAround(const CharacterCore& caster) {
    return OnlyOpponents(caster.NormalSearchHandler.GetSearchRangeCharacterCoreList(), caster);
}

std::vector<CharacterCore*> SkillTargets::OpponentsAroundOrSelf(CharacterCore& caster) {
    std::vector<CharacterCore*> everybody = caster.NormalSearchHandler.GetSearchRangeCharacterCoreList();
    // Tested before the filter: a caster that finds just itself gets an empty list, not itself.
    if (everybody.empty()) return {&caster};
    return OnlyOpponents(std::move(everybody), caster);
}

std::vector<CharacterCore*> SkillTargets::OpponentsInReach(const CharacterCore& caster) {
    return OnlyOpponents(caster.NormalSearchHandler.GetAttackRangeCharacterCoreList(), caster);
}

std::vector<CharacterCore*> SkillTargets::OpponentsOnFloor(const CharacterCore& caster) {
    if (!caster.Room) return {};
    return caster.Room->Characters(DamageCalculator::GetOpposingGroup(caster.CharacterGroup));
}

std::vector<CharacterCore*> SkillTargets::TeammatesAround(const CharacterCore& caster) {
    std::vector<CharacterCore*> characters = caster.NormalSearchHandler.GetSearchRangeCharacterCoreList();
    std::erase_if(characters, [&](const CharacterCore* each) { return each->CharacterGroup != caster.CharacterGroup; });
    return characters;
}

std::vector<CharacterCore*> SkillTargets::GetRoomTeammate(const CharacterCore& caster) {
    if (!caster.Room) return {};
    std::vector<CharacterCore*> characters = caster.Room->Characters(caster.CharacterGroup);
    std::erase_if(characters, [](const CharacterCore* each) { return !each->IsAlive(); });
    return characters;
}

bool SkillTargets::HasOpponentNear(const CharacterCore& caster, const Skill&) {
    return !OpponentsAround(caster).empty();
}

bool SkillTargets::HasTeammateNear(const CharacterCore& caster, const Skill&) {
    return !TeammatesAround(caster).empty();
}
