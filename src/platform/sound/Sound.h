#pragma once

#include <string>
#include <string_view>

/// One piece of music at a time, and any number of effects. Sounds have names; assets/tables/sounds.tsv says which file
/// each is. One that is missing is silent and logged once.
namespace Sound {

bool Exists(std::string_view name);

/// Pitch 2 plays twice as fast and an octave higher.
void Play(std::string_view name, float volume = 1, float pitch = 1);

/// Begins the piece at its start and repeats it; the volume stays as it is.
void PlayMusic(std::string_view name);
void StopMusic();
/// Name of the piece that is playing; empty for none.
const std::string& Music();
/// 0 to 1.
float MusicVolume();
void SetMusicVolume(float volume);

/// Silence for the whole program, such as while it is minimised.
void SetMuted(bool muted);

void Stop();

}  // namespace Sound
