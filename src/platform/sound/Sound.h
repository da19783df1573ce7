#pragma once

#include <functional>
#include <string>
#include <string_view>

/// One piece of music at a time and any number of effects. Of many that are the same only the newest are heard;
/// "blow/axe" is the same as "blow".
/// assets/tables/sounds.tsv says which file each name stands for, how loud and how high it is played, and which part of
/// it. One that is missing is silent and logged once.
namespace Sound {

/// Seconds; 0 for a missing one.
float Length(std::string_view name);

void Play(std::string_view name);
/// Asked before every effect: none plays while it says no.
void SetEffectsSwitch(std::function<bool()> isOn);

/// Begins the piece at its start and repeats it. The volume stays as it is set.
void PlayMusic(std::string_view name);
void StopMusic();
/// Begins the piece anew when it is over.
void Frame();
/// The piece that is playing; empty for none.
const std::string& Music();
/// 0 to 1.
float MusicVolume();
void SetMusicVolume(float volume);

/// Everything holds its breath, such as while the window is minimised.
void SetPaused(bool paused);

void Stop();

}  // namespace Sound
