/*
 * Plays sound effects and one piece of music at a time through SDL_mixer. The Player owns the
 * device, the table's entries and the loaded recordings; Open makes it on first use, and Stop ends
 * it. Volume, pause and the effects switch are kept outside it, so they can be set before there is
 * a device. Music is started for a single run, so Frame has to be called regularly for it to begin
 * anew.
 */
#include "platform/sound/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <memory>
#include <span>

#include "platform/Folders.h"
#include "platform/Guarded.h"
#include "platform/Log.h"
#include "platform/object/Time.h"
#include "platform/text/Table.h"

namespace {

constexpr int kRate = 44100;
// 44100 * 2 * 2 = 176400.
constexpr int kBytesPerSecond = kRate * 2 * 2;  // two channels of 16 bits
constexpr int kBufferedSamples = 1024;
constexpr int kMostAtOnce = 64;
// In a crowd the same effect would drown everything else.
constexpr double kSameApart = 0.05;  // seconds; nearer together they are only one louder sound
constexpr std::size_t kSameAtOnce = 3;
constexpr int kMakeRoomMilliseconds = 60;
// Counted over both channels: 128 for each, about 3 milliseconds.
constexpr std::size_t kSoftSamples = 256;

struct FreeChunk {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};
struct FreeMusic {
    void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
};
using Chunk = std::unique_ptr<Mix_Chunk, FreeChunk>;

struct Voice {
    int channel;
    const Mix_Chunk* chunk;
    // The mixer gives a free channel to the next sound, so the channel must also still hold this
    // chunk.
    bool IsHeard() const { return Mix_Playing(channel) && Mix_GetChunk(channel) == chunk; }
};

struct Entry {
    std::filesystem::path file;
    float volume = 1;
    float pitch = 1;            // 2 is twice as fast and an octave higher
    float from = 0;             // seconds: where it begins …
    float to = 0;               // … and music begins anew; 0 is the recording's end
    Chunk chunk;                // none until it is first played
    bool isMissing = false;     // logged once
    double begun = -1;          // when it was last played
    std::vector<Voice> voices;  // those that play it or a variation, the oldest first
};

using Entries = std::map<std::string, Entry, std::less<>>;

Entries ReadEntries() {
    Entries entries;
    Guarded("The table of sounds", [&] {
        // The values follow the order of Entry's first five fields. A later row with the same name
        // replaces the earlier one.
        for (const auto& row : Table(Folders::Assets() / "tables" / "sounds.tsv"))
            entries[row.Text("Name")] = {Folders::Sounds() / row.Text("File"), row.Decimal("Volume", 0, 1),
                                         row.Decimal("Pitch", 0.25f, 4), row.Decimal("From", 0, 600),
                                         row.Decimal("To", 0, 600)};
    });
    return entries;
}

int Loudness(float volume) {
    // Half volume gives 64, as MIX_MAX_VOLUME is 128.
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

/// The open sound device and what was loaded for it.
class Player {
public:
    Player() {
        // Without a device the player stays usable: Load and PlayMusic look at `isOpen` and do
        // nothing.
        isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(kRate, AUDIO_S16SYS, 2, kBufferedSamples) == 0;
        if (isOpen)
            Mix_AllocateChannels(kMostAtOnce);
        else
            Log::Warning("There is no sound: {}", SDL_GetError());
    }
    ~Player() {
        // Recordings have to be freed before the mixer closes. Left to the members' own
        // destructors, that would happen only after this body, and so too late.
        if (isOpen) Mix_HaltChannel(-1);
        entries.clear();
        music.reset();
        if (isOpen) Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Player(const Player&) = delete;
    Player& operator=(const Player&) = delete;

    Entry& Find(std::string_view name) {
        const auto found = entries.find(name);
        if (found != entries.end()) return found->second;
        Log::Warning("There is no sound \"{}\"", name);
        // An unknown name gets an entry that counts as missing, so it is logged once and never
        // loaded. A map doesn't move its entries, so references to others and `piece` stay valid.
        Entry& unknown = entries[std::string(name)];
        unknown.isMissing = true;
        return unknown;
    }

    /// None if it is missing.
    Mix_Chunk* Load(Entry& entry) {
        if (!entry.chunk && !entry.isMissing && isOpen) {
            entry.chunk.reset(Mix_LoadWAV(entry.file.c_str()));
            if (!entry.chunk) ReportMissing(entry);
            // The order matters: `from` counts seconds of the recording at its own speed, so the
            // cut comes before the change of pitch. The volume comes last, as Pitched returns a
            // new chunk.
            if (entry.chunk && entry.from > 0) BeginAt(*entry.chunk, entry.from);
            if (entry.chunk && entry.pitch != 1) entry.chunk = Pitched(*entry.chunk, entry.pitch);
            if (entry.chunk) Mix_VolumeChunk(entry.chunk.get(), Loudness(entry.volume));
        }
        return entry.chunk.get();
    }

    void PlayMusic(Entry& entry) {
        // Freeing the old piece also stops it, so there is silence when the new one can't be
        // loaded.
        music.reset();
        if (entry.isMissing || !isOpen) return;
        music.reset(Mix_LoadMUS(entry.file.c_str()));
        // Must be set before BeginMusic, which reads the starting point from it.
        piece = &entry;
        if (music)
            BeginMusic();
        else
            ReportMissing(entry);
    }
    void StopMusic() { music.reset(); }

    /// Pieces begin and end with silence: they begin anew where their sound ends.
    void RepeatMusic() {
        if (!music) return;
        // With `to` at 60, the piece begins anew at the first frame at or after second 60; with 0,
        // only once the mixer has stopped playing.
        const bool isOver = piece->to > 0 && Mix_GetMusicPosition(music.get()) >= piece->to;
        if (isOver || !Mix_PlayingMusic()) BeginMusic();
    }

private:
    // The 1 means one run and the 0 no fading in; this call is used because it can begin at a
    // position.
    void BeginMusic() { Mix_FadeInMusicPos(music.get(), 1, 0, piece->from); }

    static void ReportMissing(Entry& entry) {
        entry.isMissing = true;
        Log::Warning("{} can't be played: {}", entry.file.string(), Mix_GetError());
    }

    /// Leaves out what stands before the sound. What is left begins softly, so that it doesn't click.
    static void BeginAt(Mix_Chunk& chunk, float from) {
        const std::span samples(reinterpret_cast<Sint16*>(chunk.abuf), chunk.alen / sizeof(Sint16));
        // Doubled after the cast, so the cut always falls between pairs of left and right: 0.5
        // seconds are 22050 pairs, or 44100 samples. A start past the end leaves an empty sound.
        const auto begin = std::min(static_cast<std::size_t>(from * kRate) * 2, samples.size());
        const auto heard = samples.subspan(begin);
        const auto soft = std::min(kSoftSamples, heard.size());
        // Rises in a straight line from silence: with 256 soft samples, number 128 is at half its
        // strength.
        for (std::size_t i = 0; i < soft; ++i)
            heard[i] = static_cast<Sint16>(heard[i] * static_cast<int>(i) / static_cast<int>(soft));
        // Moved to the front instead of moving the pointer, as the mixer frees the memory by that
        // pointer. The target lies before the source, so copying forwards is right where they
        // overlap.
        std::ranges::copy(heard, samples.begin());
        chunk.alen = static_cast<Uint32>(heard.size_bytes());
    }

    /// The sound as it is when it is played faster or slower.
    static Chunk Pitched(const Mix_Chunk& plain, float pitch) {
        // The samples are declared to have another rate and converted back to the real one: a
        // pitch of 2 claims 88200, so half as many remain and the sound takes half the time.
        const int playedRate = static_cast<int>(std::lround(kRate * pitch));
        SDL_AudioStream* stream = SDL_NewAudioStream(AUDIO_S16SYS, 2, playedRate, AUDIO_S16SYS, 2, kRate);
        if (!stream) return nullptr;
        SDL_AudioStreamPut(stream, plain.abuf, static_cast<int>(plain.alen));
        // Brings out what the stream still holds back; without it the size would miss the end of
        // the sound.
        SDL_AudioStreamFlush(stream);
        const int size = SDL_AudioStreamAvailable(stream);
        // From SDL's own allocator, because Mix_FreeChunk gives the memory back to it.
        auto* sound = static_cast<Uint8*>(SDL_malloc(static_cast<std::size_t>(size)));
        SDL_AudioStreamGet(stream, sound, size);
        SDL_FreeAudioStream(stream);
        Chunk chunk(Mix_QuickLoad_RAW(sound, static_cast<Uint32>(size)));
        if (chunk) chunk->allocated = 1;  // the memory goes with the chunk
        return chunk;
    }

    bool isOpen = false;
    Entries entries = ReadEntries();
    std::unique_ptr<Mix_Music, FreeMusic> music;
    // Points into `entries`; read only while there is music.
    const Entry* piece = nullptr;
};

std::unique_ptr<Player> player;
std::function<bool()> effectsSwitch;
std::string musicName;
float musicVolume = 1;
float musicShare = 1;  // how loud the table wants this piece
bool isPaused = false;

Player& Open() {
    if (!player) player = std::make_unique<Player>();
    return *player;
}

/// The oldest of many gives way to the next one.
void MakeRoom(std::vector<Voice>& voices) {
    // Voices that have ended go first, so only those still heard count towards the limit.
    std::erase_if(voices, [](const Voice& voice) { return !voice.IsHeard(); });
    if (voices.size() < kSameAtOnce) return;
    // The voice leaves the list at once but fades for 60 milliseconds, so a fourth may be heard
    // for that moment.
    Mix_FadeOutChannel(voices.front().channel, kMakeRoomMilliseconds);
    voices.erase(voices.begin());
}

}  // namespace

float Sound::Length(std::string_view name) {
    // Loads the recording if needed, so the cut and the pitch are already in the length: 88200
    // bytes are 0.5 seconds. A sound that can't be loaded has length 0.
    const Mix_Chunk* chunk = Open().Load(Open().Find(name));
    return chunk ? static_cast<float>(chunk->alen) / kBytesPerSecond : 0;
}

void Sound::Play(std::string_view name) {
    // Without a switch, effects are on.
    if (isPaused || (effectsSwitch && !effectsSwitch())) return;
    Entry& entry = Open().Find(name);
    Mix_Chunk* chunk = Open().Load(entry);
    if (!chunk) return;
    // Counted for the full name, so two variations may begin together, while a repeat of the same
    // one within 0.05 seconds is dropped.
    if (Time::RealNow() < entry.begun + kSameApart) return;
    entry.begun = Time::RealNow();
    // Variations share the voices of the name before the slash: "step/1" and "step/2" both count
    // for "step". A name without a slash counts for itself.
    std::vector<Voice>& voices = Open().Find(name.substr(0, name.find('/'))).voices;
    MakeRoom(voices);
    const int channel = Mix_PlayChannel(-1, chunk, 0);
    // All channels are busy, and the sound is left out.
    if (channel < 0) return;
    Mix_Volume(channel, MIX_MAX_VOLUME);  // one that ended while it gave way has left its channel quiet
    voices.push_back({channel, chunk});
}
void Sound::SetEffectsSwitch(std::function<bool()> isOn) {
    effectsSwitch = std::move(isOn);
}

void Sound::PlayMusic(std::string_view name) {
    musicName = name;
    Entry& entry = Open().Find(name);
    musicShare = entry.volume;
    Open().PlayMusic(entry);
    // Loading has already started the piece, so during a pause it must be halted here; SetPaused
    // resumes it later.
    if (isPaused) Mix_PauseMusic();
    // Applies the new piece's share to the volume chosen before.
    SetMusicVolume(musicVolume);
}
void Sound::Frame() {
    if (player && !isPaused) player->RepeatMusic();
}
void Sound::StopMusic() {
    musicName.clear();
    if (player) player->StopMusic();
}
const std::string& Sound::Music() {
    return musicName;
}
float Sound::MusicVolume() {
    return musicVolume;
}
void Sound::SetMusicVolume(float volume) {
    musicVolume = volume;
    // Both factors count: a volume of 0.5 and a share of 0.5 give 0.25, or 32 for the mixer.
    // Without a player the volume is only kept, and PlayMusic applies it.
    if (player) Mix_VolumeMusic(Loudness(volume * musicShare));
}

void Sound::SetPaused(bool paused) {
    // Kept even without a player, so Play stays silent and music that starts later is paused at
    // once.
    isPaused = paused;
    if (!player) return;
    if (paused) {
        Mix_Pause(-1);
        Mix_PauseMusic();
    } else {
        Mix_Resume(-1);
        Mix_ResumeMusic();
    }
}

void Sound::Stop() {
    // Closes the device and frees the recordings; the next sound opens a new player, which reads
    // the table again.
    player.reset();
    musicName.clear();
    musicVolume = 1;
    effectsSwitch = {};
    isPaused = false;
}
