#pragma once

class CharacterCore;

/// What happens in the beats of casting clips. Each function stands with the family of its skill.
namespace SkillBeats {

void SelfThunder(CharacterCore& caster);
void Thunder(CharacterCore& caster);
/// Friend and foe.
void PetrifyAll(CharacterCore& caster);
/// Beats 1 to 3, each in its own way.
void TripleEarthquakeStrike(CharacterCore& caster, int beat);
void StrikeSide(CharacterCore& caster, bool isLeft);
void StrikeAround(CharacterCore& caster);
void DeathZone(CharacterCore& caster);
void Regenerate(CharacterCore& caster);
/// Behind its shield it gathers what it suffers …
void GatherSuffering(CharacterCore& caster);
/// … and gives it back to the monsters around it.
void BurstShield(CharacterCore& caster);
void BlessByWind(CharacterCore& caster);
void Flash(CharacterCore& caster);
/// Lifts its target out of sight, and gives whom it holds …
CharacterCore* Grab(CharacterCore& caster);
/// … and slams it down elsewhere, on whoever stands there. False when it can't.
bool SlamDown(CharacterCore& caster, CharacterCore* held);
void Suicide(CharacterCore& caster);
/// One of so many stars comes to the caster's target, unless enough serve it.
void CallServant(CharacterCore& caster, int rarity);

}  // namespace SkillBeats
