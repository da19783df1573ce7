/*
 * Puts the player's switches between the scenes and the platform's sound. Music gets its volume
 * when a new piece starts, and a fade lowers it frame by frame.
 */
#include "core/SoundBase.h"

#include <algorithm>

#include "core/state/Values.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/Time.h"
#include "platform/sound/Sound.h"

SCENE_COMPONENT(SoundBase, FadeOutSpeed)

void SoundBase::OnCreate() {
    SingletonTool::OnCreate();
    if (!IsInstance()) return;
    Object().Persist();
    Sound::SetEffectsSwitch(DataStorageHandler::GetSoundSwitch);
}

void SoundBase::OnFrame() {
    if (!StartFadeOut) return;
    // Scaled by the frame's time and held at 0: a speed of 1 takes full volume down in one second.
    Sound::SetMusicVolume(std::max(Sound::MusicVolume() - FadeOutSpeed * Time::Delta(), 0.0f));
    StartFadeOut = Sound::MusicVolume() > 0;
}

void SoundBase::PlaySound(std::string_view sound) {
    Sound::Play(sound);
}

void SoundBase::PlayMusic(std::string_view music) {
    if (Sound::Music() == music) return;
    Sound::SetMusicVolume(DataStorageHandler::GetBgmSwitch() ? 1.0f : 0.0f);
    Sound::PlayMusic(music);
}

void SoundBase::SetBGM_FadeOut() {
    StartFadeOut = Sound::MusicVolume() > 0;
}
