/*
 * Runs the whole program in the test's process, with its own folder, seeds and usually its own
 * server, and turns a person's actions into injected input and counted frames. Almost everything
 * goes through Frames, which alone moves game time and decides whether the game stands still for
 * an answer. Touches by name go through PlaceOf, which finds the shown object, scrolls to it and
 * refuses if something else would catch the finger. Setting up goes from folder to server to
 * program, and the destructor takes them down the other way round.
 */
#include "play/Player.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <stdexcept>

#include "core/MasterData.h"
#include "core/PlayerStores.h"
#include "devtools/DebugPanelHandler.h"
#include "net/URLCommon.h"
#include "pictures/Legible.h"
#include "platform/Clock.h"
#include "platform/Folders.h"
#include "platform/Random.h"
#include "platform/draw/DrawList.h"
#include "platform/draw/Drawable.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/Screen.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "platform/store/Store.h"
#include "platform/text/Dates.h"
#include "platform/ui/PointerRouting.h"
#include "platform/ui/ScrollView.h"
#include "platform/web/Web.h"
#include "play/LongRoad.h"
#include "server/GameServer.h"

namespace fs = std::filesystem;

namespace {

constexpr double kFrameSeconds = 1.0 / 60;
constexpr float kLongestAnswerSeconds = 20;
// Used with a LongRoad only: short, because the frame must go on as soon as the answer is on the
// road.
constexpr float kGlanceSeconds = 0.001f;  // at whether an answer has set out
constexpr std::uint32_t kSeed = 7;
constexpr float kStillGrowing = 1;  // a word that just appears

// The process number keeps test programs that run side by side apart, and the count does so for
// the players of one program. An old folder may be left under the same process number, so it is
// cleared first.
fs::path NewFolder() {
    static int count = 0;
    const fs::path folder = fs::temp_directory_path() / fmt::format("druvan-play-{}-{}", getpid(), ++count);
    fs::remove_all(folder);
    fs::create_directories(folder);
    return folder;
}

// The topmost object has no parent and is left out: "input" below "Controls" below the root gives
// "Controls/input". Null gives an empty path.
std::string PathOf(const SceneObject* object) {
    std::string path;
    for (; object && object->Parent(); object = object->Parent())
        path = path.empty() ? object->name : object->name + '/' + path;
    return path;
}

// Goes depth first in the order of the children. A hidden object is skipped with all below it, so
// whatever is returned is shown as far up as top.
SceneObject* FindShown(const SceneObject& top, std::string_view name) {
    for (SceneObject* child : top.Children()) {
        if (!child->IsShown()) continue;
        if (child->name == name) return child;
        if (SceneObject* found = FindShown(*child, name)) return found;
    }
    return nullptr;
}

SceneObject* FindShown(std::string_view name) {
    // The general search may come upon a hidden object although another of that name is shown, so
    // its find counts only if it can be seen. After it the scene is searched, then what persists
    // across scenes.
    SceneObject* found = Scenes::Find(name);
    if (found && found->IsShownInTree()) return found;
    if (SceneObject* inScene = FindShown(Scenes::Root(), name)) return inScene;
    return FindShown(Scenes::PersistentRoot(), name);
}

// What is drawn may be moved on its way to the layout, so the transform is taken from the first
// draw item that belongs to the object. An object that draws nothing is taken where it stands in
// the world.
Vec2 MiddleOf(const SceneObject& object) {
    for (const DrawItem& item : DrawList::Collect())
        if (item.drawable->Object().IsWithin(object))
            return item.state.toLayout * (object.World() * object.Box().Centre());
    return object.World() * object.Box().Centre();
}

/// The pictures that one player has seen are there for the next one in this program.
struct SharedPictures : testing::Environment {
    void TearDown() override { Renderer::Close(); }
};
// The framework owns the environment from here on and deletes it itself.
[[maybe_unused]] const auto* const enrolled = testing::AddGlobalTestEnvironment(new SharedPictures);

/// Each test begins in the morning of the game's day, so that it doesn't end on the next one.
struct Morning : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        using std::chrono::system_clock;
        // The distance to the morning is measured once, when the test starts, and added to the
        // running system clock. So game dates go on at real speed from there: three real seconds
        // later the clock is three seconds further.
        Clock::SetSource([ahead = *Dates::Read("2030-03-06 01:00:00") - system_clock::now()] {
            return std::chrono::floor<std::chrono::milliseconds>(system_clock::now() + ahead);
        });
    }
};
[[maybe_unused]] const bool isMorning = (testing::UnitTest::GetInstance()->listeners().Append(new Morning), true);

bool IsForPlayers(const Text& text) {
    return text.colour.a > 0 && text.Object().GetInParents<Screen>() &&
           !text.Object().GetInParents<DebugPanelHandler>();
}

}  // namespace

// The order matters: the server keeps its state inside the player's folder, and the program needs
// the server's address for its first requests.
Player::Player(std::string_view firstScene, bool hasGenerousServer) : hasGenerousServer(hasGenerousServer) {
    MoveIn();
    StartServer();
    StartProgram(firstScene);
}

// No server of its own is made, so Server() and a SetDistance above 0 must not be used on such a
// player.
Player::Player(std::string_view firstScene, const std::string& serverAddress) {
    MoveIn();
    URLCommon::SetBaseAddress(serverAddress);
    StartProgram(firstScene);
}

Player::~Player() {
    road.reset();  // nobody who ends waits for what is on it
    // The program stops before the store it writes to is closed, and the folder goes last, since
    // the store and the server both live in it.
    Engine::Stop();
    Store::ClosePlayer();
    server.reset();
    fs::remove_all(Folders::PlayerData());
    // Kept for a whole run of the program, and by now perhaps damaged on purpose.
    MonsterBaseDatasCommon::GetInstance() = {};
    EnemyBaseDatasCommon::GetInstance() = {};
    SkillCommon::GetInstance() = {};
}

void Player::MoveIn() {
    Folders::SetPlayerData(NewFolder());
    PlayerStores::Choose(false);
    // Both generators begin with the same seed for each player, so a test draws the same numbers
    // in each run. Restart doesn't seed them again.
    Random::Rules().Seed(kSeed);
    Random::Looks().Seed(kSeed);
}

void Player::StartProgram(std::string_view scene) {
    Engine::Start({.window = false});
    Scenes::Load(scene);
    Frames(2);
}

// Folder, server and distance stay as they are; the program and its open store are what ends.
void Player::Restart() {
    Engine::Stop();
    Store::ClosePlayer();
    StartProgram("TitleScene");
}

void Player::StartServer() {
    // The new server is built before an old one would be released, and both would use the same
    // folder, so StopServer has to come first. The address is set anew because it belongs to this
    // one server.
    server = std::make_unique<Server::GameServer>(
        Server::ServerSettings{.stateFolder = Folders::PlayerData() / "server", .isTest = hasGenerousServer});
    URLCommon::SetBaseAddress(server->Address());
}

void Player::SetDistance(float seconds) {
    if (road) {
        // What a busy machine has held up would be cut off, and its veil would lie over everything.
        road->Shorten();
        Frames(1);
    }
    road.reset();
    // Seconds become frames: 0.5 gives a road of 30 frames. With 0 there is none, and Frames waits
    // for answers again.
    if (seconds > 0) road = std::make_unique<LongRoad>(*server, static_cast<int>(seconds * 60));
}

void Player::StopServer() {
    // The road was built upon the server and must go before it.
    road.reset();
    server.reset();
}

void Player::Frames(int count) {
    for (int i = 0; i < count; ++i) {
        // Without a road, the loop waits in real time and takes in each answer with a frame of
        // length 0, until no request is left; an answer may set off the next request. With a road,
        // it stops once an answer is travelling, and game time then runs on while PassFrame brings
        // it nearer.
        while (Web::IsBusy() && !(road && road->HasTravellers())) {
            Web::WaitForAnswer(road ? kGlanceSeconds : kLongestAnswerSeconds);
            Engine::Frame(0);
        }
        // Loading takes real time of varying length, so it is finished before the frame; otherwise
        // a run would depend on the speed of the machine.
        if (Pictures::IsLoading()) Pictures::WaitForAll();
        Engine::Frame(kFrameSeconds);
        if (road) road->PassFrame();
    }
}

void Player::WaitFor(const std::function<bool()>& condition, std::string_view what, float seconds) {
    // Seconds are game time. For 30 the condition is looked at, up to 1800 frames pass, and it is
    // looked at once more after the last before this throws. A condition that holds at once costs
    // no frame.
    for (int frames = static_cast<int>(seconds * 60); !condition(); --frames) {
        if (frames == 0) throw std::runtime_error(fmt::format("waited {} s for {}", seconds, what));
        Frames(1);
    }
}

void Player::WaitForScene(std::string_view name) {
    // The new scene can already be active while the gate still covers it and would catch touches.
    WaitFor([&] { return Scenes::ActiveName() == name && !Sees("SceneGate"); }, name);
    Frames(2);
}

void Player::GoTo(std::string_view scene) {
    Scenes::Load(scene);
    // If the scene asked for is the present one, its name fits before anything has been loaded;
    // these frames let the load begin first.
    Frames(2);
    WaitForScene(scene);
}

void Player::WaitForShown(std::string_view name) {
    WaitFor([&] { return Sees(name); }, name);
    Frames(1);  // a new scene takes no touch in its first frame
}

bool Player::Sees(std::string_view name) const {
    return FindShown(name) != nullptr;
}

SceneObject& Player::Find(std::string_view name) const {
    if (SceneObject* found = FindShown(name)) return *found;
    throw std::runtime_error(fmt::format("nothing named \"{}\" is shown in {}", name, Scenes::ActiveName()));
}

Vec2 Player::PlaceOf(std::string_view name) {
    SceneObject& object = Find(name);
    // The search starts at the parent, so a list that is itself named is not scrolled within its
    // own view. The middle is worked out after the glide, as the object has moved by then.
    if (ScrollView* list = object.Parent() ? object.Parent()->GetInParents<ScrollView>() : nullptr) {
        list->GlideTo(object);
        Seconds(0.7f);
    }
    const Vec2 middle = MiddleOf(object);
    const SceneObject* hit = PointerRouting::HitAt(middle);
    if (!hit) throw std::runtime_error(fmt::format("nothing catches a touch on {}", PathOf(&object)));
    // Two cases are fine: the touch lands on a part of the object, such as the label of a button,
    // or on something that contains it, such as the button around a label that was named.
    if (!hit->IsWithin(object) && !object.IsWithin(*hit))
        throw std::runtime_error(fmt::format("{} lies over {}", PathOf(hit), PathOf(&object)));
    return middle;
}

void Player::TapAt(Vec2 position) {
    Input::InjectPress(position);
    Frames(3);
    Input::InjectRelease(position);
    Frames(3);
}

void Player::Tap(std::string_view name) {
    TapAt(PlaceOf(name));
}

void Player::TapTwice(std::string_view name) {
    // The place is looked up once, because the first tap may have removed or covered the object
    // and a second look would throw.
    const Vec2 place = PlaceOf(name);
    TapAt(place);
    TapAt(place);
}

void Player::Hold(std::string_view name, float seconds) {
    const Vec2 place = PlaceOf(name);
    Input::InjectPress(place);
    Seconds(seconds);
    Input::InjectRelease(place);
    Frames(3);
}

void Player::Drag(std::string_view name, Vec2 way, float seconds) {
    DragFrom(PlaceOf(name), way, seconds);
}

void Player::DragFrom(Vec2 from, Vec2 way, float seconds) {
    // At least one step, even for 0 seconds. The default of 0.3 makes 18 steps: for a way of 200
    // the ninth is at 100, and the last is exactly where the finger lets go.
    const int steps = std::max(static_cast<int>(seconds * 60), 1);
    Input::InjectPress(from);
    Frames(1);
    for (int i = 1; i <= steps; ++i) {
        Input::InjectMove(from + way * (static_cast<float>(i) / static_cast<float>(steps)));
        Frames(1);
    }
    Input::InjectRelease(from + way);
    Frames(3);
}

void Player::Type(std::string_view text) {
    Input::InjectText(text);
    Frames(2);
}

void Player::Press(Key key) {
    Input::InjectKey(key);
    Frames(2);
}

void Player::Picture(std::string_view name) {
    // Failures are only noted here, so all texts that can't be read are reported together and the
    // picture is still saved to look at.
    for (Text* text : Scenes::FindShown<Text>())
        if (IsForPlayers(*text))
            EXPECT_TRUE(IsLegible(*text, kStillGrowing))
                << name << ": \"" << text->Shown() << "\" is too small or too long for " << PathOf(&text->Object());
    const fs::path folder = PICTURES_FOLDER;
    fs::create_directories(folder);
    if (!Renderer::SavePicture(folder / fmt::format("{}.png", name)))
        throw std::runtime_error(fmt::format("can't save the picture {}", name));
}
