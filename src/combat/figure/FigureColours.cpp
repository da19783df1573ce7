/*
 * Mixes the colours of one fighter from its side, a tone fixed by its id, a tint and two values
 * that change with time. Step lets presence glide towards what is wanted and soot fade to 0; the
 * colour methods only read them, so both stand still unless Step runs.
 */
#include "combat/figure/FigureColours.h"

#include <algorithm>
#include <cmath>

#include "platform/object/Time.h"

namespace {

constexpr float kWakeSpeed = 6, kCalmSpeed = 0.5f;  // a second
constexpr Colour kMonsterRim{0.65f, 1, 0.27f, 1};
constexpr Colour kHeroRim{0.29f, 0.66f, 1, 1};
constexpr Colour kSelectedRim{1, 0.95f, 0.6f, 1};
constexpr float kQuiet = 0.5f;                   // the opacity of rim and disc of the quietest
constexpr Colour kShade{0.9f, 0.92f, 0.97f, 1};  // the light on the quietest
constexpr Colour kFallen{0.75f, 0.75f, 0.85f, 1};
constexpr float kTone = 0.08f;  // the most that the colours of twins differ
constexpr float kSoot = 0.3f, kSootSeconds = 0.7f;
constexpr float kStillLit = 0.85f;  // from there lightning leaves soot
constexpr float kGlow = 0.22f, kLightning = 0.4f;

}  // namespace

FigureColours::FigureColours(bool newIsMonster, std::uint64_t id) : isMonster(newIsMonster) {
    // The cosine keeps this between -0.08 and 0.08, and the same id gets the same tone again.
    const float shade = kTone * std::cos(static_cast<float>(id));
    tone = {1, 1 + shade / 2, 1 + shade, 1};
}

void FigureColours::Step(float quiet) {
    const float wanted = isSelected ? 1 : 1 - quiet;
    // From 0 it takes a sixth of a second to stand out fully, but two seconds to grow quiet again.
    presence += std::clamp(wanted - presence, -kCalmSpeed * Time::Delta(), kWakeSpeed * Time::Delta());
    soot = std::max(soot - Time::Delta() / kSootSeconds, 0.0f);
}

Colour FigureColours::Side() const {
    return isMonster ? kMonsterRim : kHeroRim;
}

Colour FigureColours::Body(bool isAlive) const {
    // Squared, so that most of it clears early: soot 1 leaves 0.7 of the light, soot 0.5 already
    // 0.925.
    const float clean = 1 - kSoot * soot * soot;
    const Colour light = (isAlive ? Mix(kShade, {}, presence) : kFallen) * Colour{clean, clean, clean, 1};
    return tint * tone * light;
}

Colour FigureColours::Rim(bool isAlive, bool isConjuring) const {
    if (!isAlive) return {0, 0, 0, 0};
    if (isSelected) return kSelectedRim;
    return isConjuring ? Side() : Disc();
}

Colour FigureColours::Disc() const {
    return Side().WithAlpha(std::lerp(kQuiet, 1.0f, presence));
}

float FigureColours::Glow(bool isConjuring, bool isStriking) const {
    // Soot falls from 1 to 0.85 in about a tenth of a second, and so long the flash outshines any
    // other glow.
    if (soot > kStillLit) return kLightning;
    if (isConjuring || isGlowing) return kGlow;
    return isStriking ? kGlow * presence : 0;
}
