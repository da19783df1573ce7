#include "skills/SkillTargets.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "rooms/Room.h"

namespace {

std::vector<CharacterCore*> OnlyOpponents(std::vector<CharacterCore*> characters, const CharacterCore& caster) {
    std::erase_if(characters, [&](const CharacterCore* each) { return each->CharacterGroup == caster.CharacterGroup; });
    return characters;
}

float HealthShare(const CharacterCore& character) {
    return character.baseAbility.Healthpoint() / character.baseAbility.MaxHealthpoint;
}

bool IsOpponentInSearchRange(const CharacterCore& caster, std::size_t opponent_quantity) {
    return SkillTargets::OpponentsAround(caster).size() >= opponent_quantity;
}

const CharacterCore* OpposingTarget(const CharacterCore& caster) {
    const CharacterCore* target = caster.TargetCharacterCore.Get();
    return target && target->CharacterGroup != caster.CharacterGroup ? target : nullptr;
}

bool IsForceShieldTargetAvailable(const CharacterCore& caster) {
    return std::ranges::any_of(SkillTargets::OpponentsAround(caster),
                               [&](const CharacterCore* opponent) { return opponent->TargetCharacterCore == &caster; });
}

bool IsRushAttackTargetAvailable(const CharacterCore& caster) {
    return std::ranges::any_of(SkillTargets::OpponentsAround(caster), [&](const CharacterCore* opponent) {
        return opponent->Position().y < caster.Position().y;
    });
}

bool IsJacksonDeathAttackAvailable(const CharacterCore& caster, const Skill& skill) {
    const CharacterCore* target = OpposingTarget(caster);
    return target && target->IsAlive() && HealthShare(*target) <= skill.SkillContent.DirectDamageParameter.Damage / 100;
}

bool IsBeelzebubPoisonTargetAvailable(const CharacterCore& caster) {
    if (!caster.Room) return false;
    const std::size_t everybody =
        caster.Room->Characters(CharacterGroup::DRUVAN).size() + caster.Room->Characters(CharacterGroup::ENEMY).size();
    return everybody > 2;
}

}  // namespace

bool IsSkillTargetAvailable(const CharacterCore& caster, const Skill& skill) {
    if (caster.fingerChoosing || caster.PreparingBattle) return false;
    using enum SkillContentType;
    switch (skill.SkillContent.SkillContentType) {
        case Exorcism:
        case DemonAttack:
            return !SkillTargets::OpponentsInReach(caster).empty();
        case SingleTargetHeal:
        case MultipleTargetHeal:
        case RemoveDebuffHeal:
        case Cheer:
            return !SkillTargets::TeammatesAround(caster).empty();
        case InvisibleBarrier:
            return IsOpponentInSearchRange(caster, 2);
        case MultiplePoisonBall:
        case BelialLightning:
        case Petrification:
        case Taunt:
        case AreaDamageReductionStatus:
        case TripleEarthquakeStrike:
            return IsOpponentInSearchRange(caster, 1);
        case ForceShield:
            return IsForceShieldTargetAvailable(caster);
        case RushAttack:
            return IsRushAttackTargetAvailable(caster);
        case SelfFreeze:
            return HealthShare(caster) < 0.8f;
        case SkeletonDominance:
            return OpposingTarget(caster) != nullptr;
        case JacksonDeathAttack:
            return IsJacksonDeathAttackAvailable(caster, skill);
        case UnstablePlasma:
            return caster.baseAbility.Healthpoint() > 0.2f * caster.baseAbility.MaxHealthpoint;
        case BeelzebubPoison:
            return IsBeelzebubPoisonTargetAvailable(caster);
        case PersonalityHeroicDelusion:
            return caster.baseAbility.Healthpoint() <= caster.baseAbility.MaxHealthpoint * 9 / 10 &&
                   IsOpponentInSearchRange(caster, 1);
        default:
            return true;
    }
}

std::vector<CharacterCore*> SkillTargets::OpponentsAround(const CharacterCore& caster) {
    return OnlyOpponents(caster.NormalSearchHandler.GetSearchRangeCharacterCoreList(), caster);
}

std::vector<CharacterCore*> SkillTargets::OpponentsAroundOrSelf(CharacterCore& caster) {
    std::vector<CharacterCore*> everybody = caster.NormalSearchHandler.GetSearchRangeCharacterCoreList();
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
