/*
 * Checks effects and music against the real sound library, with a small table and a silent
 * recording made for each test. The fixture writes both into a folder of its own and points the
 * environment there before anything is played. Tests then look at lengths, at the captured log and
 * at the library's own channels. The last test leaves the fixture aside and checks the installed
 * table instead.
 */
#include <gmock/gmock.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/object/Time.h"
#include "platform/sound/Sound.h"
#include "platform/text/Table.h"

// The sound library's.
extern "C" int Mix_PlayingMusic();
extern "C" int Mix_PausedMusic();
// For channel -1 it returns how many channels are playing.
extern "C" int Mix_Playing(int channel);
// A volume of -1 only asks for the present one. The loudest is 128.
extern "C" int Mix_Volume(int channel, int volume);

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using namespace std::chrono_literals;

namespace {

namespace fs = std::filesystem;

/// A table and a recording of its own: half a second of silence.
class SoundTest : public testing::Test {
protected:
    SoundTest() {
        fs::create_directories(folder / "tables");
        // All rows but the last share one recording. From skips its beginning: 0.4 leaves 0.1
        // seconds and 0.45 leaves 0.05. The file of "lost" is never written.
        std::ofstream(folder / "tables" / "sounds.tsv") << "Name\tFile\tVolume\tPitch\tFrom\tTo\n"
                                                           "beep\tbeep.wav\t1\t1\t0\t0\n"
                                                           "high\tbeep.wav\t1\t2\t0\t0\n"
                                                           "late\tbeep.wav\t1\t1\t0.4\t0\n"
                                                           "short\tbeep.wav\t1\t1\t0.45\t0\n"
                                                           "lost\tlost.wav\t1\t1\t0\t0\n";
        // 22050 samples at 44100 a second make the half second.
        WriteRecording(folder / "beep.wav", 44100 / 2);
        setenv("DRUVAN_ASSETS", folder.c_str(), 1);
        setenv("DRUVAN_SOUNDS", folder.c_str(), 1);
        // Refers to this fixture, so the destructor has to remove it before the list of messages
        // is gone.
        Log::SetListener([this](Log::Level, std::string_view text) { logged.emplace_back(text); });
    }
    ~SoundTest() override {
        Log::SetListener({});
        Sound::Stop();
        unsetenv("DRUVAN_ASSETS");
        unsetenv("DRUVAN_SOUNDS");
        fs::remove_all(folder);
    }

    // Writes a plain WAV file: a header of 44 bytes, then the samples as 16-bit zeros.
    static void WriteRecording(const fs::path& file, std::uint32_t samples) {
        std::ofstream stream(file, std::ios::binary);
        // Puts the lowest byte first, as the format wants it, whatever the machine's own order is.
        const auto number = [&](std::uint32_t value, int bytes) {
            for (int i = 0; i < bytes; ++i) stream.put(static_cast<char>(value >> (8 * i)));
        };
        stream << "RIFF";
        // The size counts what follows these first 8 bytes: 36 of header and 2 for each sample, so
        // 44136 for 22050 samples.
        number(36 + samples * 2, 4);
        stream << "WAVEfmt ";
        // The format block has 16 bytes: uncompressed, one channel, 44100 samples a second, hence
        // 88200 bytes a second, 2 bytes a sample, 16 bits. These have to agree with each other and
        // with the samples below.
        number(16, 4);
        number(1, 2);
        number(1, 2);
        number(44100, 4);
        number(88200, 4);
        number(2, 2);
        number(16, 2);
        stream << "data";
        number(samples * 2, 4);
        for (std::uint32_t i = 0; i < samples; ++i) number(0, 2);
    }

    // The process number keeps test programs that run side by side out of each other's folders.
    const fs::path folder = fs::temp_directory_path() / ("druvan-sound-" + std::to_string(getpid()));
    std::vector<std::string> logged;
};

}  // namespace

TEST_F(SoundTest, EffectsHaveTheirLengthAndPlayTogether) {
    EXPECT_NEAR(Sound::Length("beep"), 0.5f, 0.01);
    EXPECT_NEAR(Sound::Length("high"), 0.25f, 0.02) << "an octave higher";
    EXPECT_NEAR(Sound::Length("late"), 0.1f, 0.01) << "without the silence before it";
    // However many of these can be heard together, a play that finds no place is nothing to log.
    for (int i = 0; i < 100; ++i) Sound::Play("beep");
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(SoundTest, WhatIsMissingIsSilentAndLoggedOnce) {
    // "lost" has a row but no file, "unknown" has not even a row.
    for (const char* name : {"lost", "unknown"}) {
        for (int i = 0; i < 3; ++i) {
            Sound::Play(name);
            EXPECT_EQ(Sound::Length(name), 0);
        }
        // Three plays and three lengths leave a single message between them.
        EXPECT_THAT(std::exchange(logged, {}), ElementsAre(HasSubstr(name)));
    }
    // The name was already logged in the loop, so asking for it as music adds nothing.
    Sound::PlayMusic("unknown");
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(SoundTest, NoEffectIsTouchedWhileTheSwitchIsOff) {
    bool isOn = false;
    Sound::SetEffectsSwitch([&] { return isOn; });
    Sound::Play("lost");
    // Playing "lost" would log a message if its file were looked for, so silence here shows that
    // the switch is asked first. It is asked at each play: changing isOn is enough.
    EXPECT_THAT(logged, IsEmpty());
    isOn = true;
    Sound::Play("lost");
    EXPECT_EQ(logged.size(), 1u);
}

TEST_F(SoundTest, MusicKeepsItsVolumeFromPieceToPiece) {
    // Set before there is any music, and must still hold once a piece begins.
    Sound::SetMusicVolume(0.25f);
    Sound::PlayMusic("beep");
    EXPECT_EQ(Sound::Music(), "beep");
    EXPECT_EQ(Sound::MusicVolume(), 0.25f);
    Sound::StopMusic();
    EXPECT_EQ(Sound::Music(), "");
}

TEST_F(SoundTest, MusicBeginsAnewWhenItIsOver) {
    Sound::PlayMusic("beep");
    // The piece takes half a second. The limit keeps the test from hanging if the music never
    // ends.
    const auto end = std::chrono::steady_clock::now() + 10s;
    while (Mix_PlayingMusic() && std::chrono::steady_clock::now() < end) std::this_thread::sleep_for(10ms);
    ASSERT_FALSE(Mix_PlayingMusic());
    // The library has stopped by itself; it is this call that begins the piece again.
    Sound::Frame();
    EXPECT_TRUE(Mix_PlayingMusic());
}

TEST_F(SoundTest, WhatEndsWhileItGivesWayLeavesNothingQuiet) {
    const auto play = [] {
        // Moves the game's clock without waiting, so for the program the plays are 0.06 seconds
        // apart, while in truth they nearly coincide and the effects overlap.
        Time::Advance(0.06);
        Sound::Play("short");
    };
    for (int i = 0; i < 4; ++i) play();
    while (Mix_Playing(-1)) std::this_thread::sleep_for(10ms);
    play();
    // The first channel may have been turned down when its last effect ended; the new effect must
    // have it at full volume again.
    EXPECT_EQ(Mix_Volume(0, -1), 128);
}

TEST_F(SoundTest, NothingBeginsWhileTheWindowIsMinimised) {
    Sound::PlayMusic("beep");
    Sound::SetPaused(true);
    Sound::Play("beep");
    EXPECT_FALSE(Mix_Playing(-1));
    // A new piece may be chosen while paused, but it has to stay paused until SetPaused(false).
    Sound::PlayMusic("late");
    EXPECT_TRUE(Mix_PausedMusic());
    Sound::SetPaused(false);
    EXPECT_FALSE(Mix_PausedMusic());
}

// Uses no fixture, since that would point the folders at its own small table.
TEST(SoundTable, EveryFileIsInstalled) {
    if (!fs::exists(Folders::Sounds())) GTEST_SKIP() << "the sounds are not installed";
    for (const auto& row : Table(Folders::Assets() / "tables" / "sounds.tsv"))
        EXPECT_TRUE(fs::exists(Folders::Sounds() / row.Text("File"))) << row.Text("Name");
}
