#pragma once

#include <vector>

class CharacterCore;
struct Skill;

/// Whether a skill would reach anybody now, and whether its caster is in the state that it asks for.
bool IsSkillTargetAvailable(const CharacterCore& caster, const Skill& skill);

/// Whom skills reach.
namespace SkillTargets {

/// In the search box, nearest first.
std::vector<CharacterCore*> OpponentsAround(const CharacterCore& caster);
/// The same; but a caster that nobody finds, because it is in the player's hand or falling, meets itself.
std::vector<CharacterCore*> OpponentsAroundOrSelf(CharacterCore& caster);
std::vector<CharacterCore*> OpponentsInReach(const CharacterCore& caster);
/// However far away.
std::vector<CharacterCore*> OpponentsOnFloor(const CharacterCore& caster);
/// In the search box, the caster included.
std::vector<CharacterCore*> TeammatesAround(const CharacterCore& caster);
/// The living ones on the floor, the caster included.
std::vector<CharacterCore*> GetRoomTeammate(const CharacterCore& caster);

// For SkillAction::canCast
bool HasOpponentNear(const CharacterCore& caster, const Skill& skill);
bool HasTeammateNear(const CharacterCore& caster, const Skill& skill);

}  // namespace SkillTargets
