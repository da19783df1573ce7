/*
 * Builds a hit from two damage values, with no delay or status effect.
 */
#include "skills/PlainDamage.h"

#include "skills/SkillParameters.h"

DirectDamageParameter PlainDamage(float damage, float trueDamage) {
    DirectDamageParameter parameter;
    parameter.Damage = damage;
    parameter.TrueDamage = trueDamage;
    return parameter;
}
