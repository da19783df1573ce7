/*
 * Fights one battle from the command line and prints its log, who is left and how its speed
 * compares with real time. The options choose the room, the seed and the fighters, and with them
 * one of three ways to run: a stage that brings its own heroes, a fight saved as pictures, or a
 * plain fight to the end. The engine is started without a window before anything else is built,
 * and the bench lives in a block of its own so that it is gone before the engine stops.
 */
#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <string>

#include "fight/FightBench.h"
#include "fight/GameKinds.h"
#include "platform/CommandLine.h"
#include "platform/Log.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/Renderer.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "rooms/RoomPicture.h"

namespace {

constexpr std::string_view kUsage = R"(A fight on the console:

    fight --room 5 --seed 7 --monsters 9:3,22 --heroes 2:5,7:2 --level 4 --seconds 60

Kinds stand with how many of them fight. With --stage 12 that stage's heroes come, each at its time, and the monsters
stand on --floors floors; --mode 1 to 3 takes the stages of the robberies, 11 those of the challenges. Ends early when
one side has nobody left. Without a stage, --pictures 0.5 keeps a picture of every half second in build/pictures.
)";

/// "9:3,22" is three of kind 9 and one of kind 22.
std::vector<int> ReadKinds(const std::string& list) {
    std::vector<int> kinds;
    for (const std::string_view entry : SplitFilled(std::string_view(list), ",")) {
        const auto parts = Split(entry, ":");
        // A kind without a number fights alone. A negative count is raised to 0 below, since cast
        // to an unsigned size it would become enormous: "7:-2" adds nobody.
        const int count = parts.size() > 1 ? Numbers::Int(parts[1]) : 1;
        kinds.insert(kinds.end(), static_cast<std::size_t>(std::max(count, 0)), Numbers::Int(parts[0]));
    }
    return kinds;
}

/// The room and a camera on it, for pictures.
void ShowRoom(int roomType) {
    SceneObject& camera = Scenes::Root().AddChild("Camera");
    camera.SetPosition({0, -5.5f});
    camera.Add<Camera>().size = 9.5f;
    auto& room = Scenes::Root().AddChild("RoomPicture").Add<RoomPicture>();
    room.SetRoomType(roomType);
    room.SetForBattle(true);
}

constexpr float kFrame = 1 / 60.0f;

// Returns the seconds fought. Both sides are counted only between pictures, so the result is a
// multiple of the interval: 2 s at 0.5 give up to four pictures, 000 to 003. The interval must be
// above 0, or time would never pass; main sees to that.
float FightBeforeTheCamera(FightBench& bench, float seconds, float between) {
    float passed = 0;
    for (int i = 0; passed < seconds && bench.CountAlive(true) > 0 && bench.CountAlive(false) > 0; passed += between) {
        // Stopping at half a frame absorbs rounding: 0.5 s are 30 frames, and the tiny rest that
        // the subtractions may leave doesn't add a 31st.
        for (float left = between; left > kFrame / 2; left -= kFrame) {
            bench.Run(kFrame);
            Pictures::WaitForAll();  // the game has its poses long before a fight gets that far
        }
        Renderer::SavePicture(fmt::format("build/pictures/fight-{:03}.png", i++));
    }
    return passed;
}

}  // namespace

int main(int count, char** words) try {
    // The last argument keeps a driver that the environment already names. It has to be set before
    // the engine starts to have an effect on its sound.
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    auto options = CommandLine::Read(count, words, kUsage,
                                     {{"--room", "5"},
                                      {"--seed", "1"},
                                      {"--monsters", "2,6,14"},
                                      {"--heroes", "1,2,7"},
                                      {"--level", "1"},
                                      {"--seconds", "120"},
                                      {"--pictures", "0"},
                                      {"--stage", "0"},
                                      {"--floors", "1"},
                                      {"--mode", "0"}});
    const int level = Numbers::Int(options["--level"]);
    const float seconds = Numbers::Float(options["--seconds"]);
    Log::SetLevel(Log::Level::Warning);
    Engine::Start({.window = false});
    {
        // Declared before the bench and therefore destroyed after it, so fighters can refer to
        // these kinds as long as the bench exists.
        const GameKinds kinds;
        const int floors = Numbers::Int(options["--floors"]), stage = Numbers::Int(options["--stage"]);
        FightBench bench(static_cast<std::uint32_t>(Numbers::Int(options["--seed"])), Numbers::Int(options["--room"]),
                         floors);
        bench.AddTeam(kinds.Monsters(ReadKinds(options["--monsters"])), level);
        // The list of heroes counts only without a stage; the monsters above are added either way.
        if (stage == 0)
            for (const int hero : ReadKinds(options["--heroes"])) bench.AddHero(kinds.Hero(hero), level);
        const float between = Numbers::Float(options["--pictures"]);
        if (between > 0) ShowRoom(Numbers::Int(options["--room"]));
        const std::clock_t start = std::clock();
        const auto mode = static_cast<StageType>(Numbers::Int(options["--mode"]));
        // A stage goes before pictures: with both options given, the stage is run and no picture
        // is saved.
        const float fought = stage > 0     ? bench.RunStage(GameKinds::Stage(mode, stage), seconds)
                             : between > 0 ? FightBeforeTheCamera(bench, seconds, between)
                                           : bench.RunToTheEnd(seconds);
        // std::clock counts the processor time of the process, not the time on the wall. 60 s
        // fought in 0.5 s of it are printed as 120 times.
        const double took = static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
        for (const std::string& line : bench.Log()) std::puts(line.c_str());
        fmt::print("{} monsters and {} heroes are left after {:.1f} s, {:.0f} times as fast as real time.\n",
                   bench.CountAlive(true), bench.CountAlive(false), fought, fought / took);
    }
    Engine::Stop();
} catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
