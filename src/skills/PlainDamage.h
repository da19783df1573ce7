#pragma once

struct DirectDamageParameter;

/// So many percent of the base attack, reduced by defence, and so many that no defence reduces.
DirectDamageParameter PlainDamage(float damage, float trueDamage = 0);
