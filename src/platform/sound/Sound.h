#pragma once

#include <string>
#include <string_view>

/// One piece of music at a time and any number of effects. assets/tables/sounds.tsv says which file each name stands
/// for and how loud it is. One that is missing is silent and logged once.
namespace Sound {

bool Exists(std::string_view name);
/// Seconds; 0 for a missing one.
float Length(std::string_view name);

/// Pitch 2 is twice as fast and an octave higher.
void Play(std::string_view name, float volume = 1, float pitch = 1);

/// Begins the piece at its start and repeats it. The volume stays as it is set.
void PlayMusic(std::string_view name);
void StopMusic();
/// The piece that is playing; empty for none.
const std::string& Music();
/// 0 to 1.
float MusicVolume();
void SetMusicVolume(float volume);

/// Everything holds its breath, such as while the window is minimised.
void SetPaused(bool paused);

void Stop();

}  // namespace Sound
