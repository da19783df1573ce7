/*
 * Passes on the sound event of a clip only if the part of its name before the first slash is on a
 * fixed list; other names are dropped silently.
 */
#include "combat/look/AnimatorSoundEffectEventReciever.h"

#include <algorithm>
#include <array>
#include <string_view>

#include "platform/object/ClassInfo.h"
#include "platform/sound/Sound.h"

SCENE_COMPONENT(AnimatorSoundEffectEventReciever, AnimatorEvent_PlaySound)

void AnimatorSoundEffectEventReciever::AnimatorEvent_PlaySound(std::string name) {
    constexpr std::array<std::string_view, 7> sounds = {"Attack_Magic_Skill",     "Attack_Magic", "Attack_Hit",
                                                        "TrapActivationParalyze", "Attack_Sword", "Attack_Arrow",
                                                        "DemonLordDeath"};
    // Without a slash find gives npos, and substr then keeps the whole name.
    const std::string_view slot = std::string_view(name).substr(0, name.find('/'));  // the rest names a weapon
    if (std::ranges::find(sounds, slot) != sounds.end()) Sound::Play(name);
}
