/*
 * Loads a scene with sprites whose pictures come from a slow source made for the test, and checks
 * when those pictures are there. Visit sets the wanted numbers, loads the scene and waits until
 * the loaded event has let Fill create the sprites; then it returns the statistics of the next
 * frame. Other tests work with the current scene directly and use WaitForAll where drawing must
 * have ended.
 */
#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <thread>

#include "platform/Folders.h"
#include "platform/TestStage.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/Sprite.h"

namespace {

constexpr int kSide = 500;  // 16 of them fill a texture

/// A scene that shows some of many pictures, in a window that nobody sees.
class ScenePicturesTest : public TestStage {
protected:
    ScenePicturesTest() {
        // The cache gets a folder of its own below the player data before the window opens; the
        // destructor removes the variable again so that later tests don't inherit it.
        setenv("DRUVAN_CACHE", (Folders::PlayerData() / "cache").c_str(), 1);
        Renderer::OpenWindow("test");
        // Accepts every name and takes 5 milliseconds for each tile, so a picture can't be ready
        // at once. The side grows with the density, and the counter lets a test see how often
        // something was really drawn.
        Pictures::AddSource("tile", {[](std::string_view) { return true; },
                                     [this](std::string_view, float density) {
                                         ++drawn;
                                         std::this_thread::sleep_for(std::chrono::milliseconds(5));
                                         const int side = static_cast<int>(kSide * density);
                                         Pixels tile(side, side);
                                         std::ranges::fill(tile.data, 0xFFFFFFFF);
                                         return tile;
                                     }});
        Scenes::Loaded().Subscribe(Scenes::PersistentRoot().AddChild("listener").Add<Listener>(),
                                   [this](const std::string&) { Fill(); });
    }
    ~ScenePicturesTest() override { unsetenv("DRUVAN_CACHE"); }

    struct Listener : Component {};

    void Fill() {
        isLoaded = true;
        for (const int number : shown)
            Scenes::Root().AddChild("tile").Add<Sprite>().picture = fmt::format("tile/{}", number);
    }

    /// Gives the frame in which the scene is first seen.
    Renderer::Statistics Visit(std::vector<int> pictures) {
        // Both must be set before Load, because Fill reads the numbers and raises the flag when
        // the event comes.
        shown = std::move(pictures);
        isLoaded = false;
        Scenes::Load("Showroom");
        while (!isLoaded) Frames(1);
        Frames(1);
        return Renderer::LastStatistics();
    }

    std::vector<int> shown;
    bool isLoaded = false;
    // Atomic, so that it can be counted up outside the test's own thread.
    std::atomic<int> drawn = 0;
};

}  // namespace

TEST_F(ScenePicturesTest, WhatASceneHasShownStandsInItsNextFirstFrameAlsoAfterARestart) {
    EXPECT_GT(Visit({1, 2, 3}).missing, 0);
    // Leaves time for the pictures to be finished and noted before the window closes.
    Frames(200);
    Renderer::Close();
    Renderer::OpenWindow("test");
    EXPECT_EQ(Visit({1, 2, 3}).missing, 0);
}

TEST_F(ScenePicturesTest, DamagedNotesHoldNobodyUp) {
    const std::filesystem::path notes = Folders::Cache() / "scene-pictures/Showroom.txt";
    std::filesystem::create_directories(notes.parent_path());
    // The stream is a temporary and closes at the end of this statement, so the notes are complete
    // on disk before the visit.
    std::ofstream(notes) << std::string(300, 'x');
    EXPECT_NO_THROW(Visit({1}));
}

TEST_F(ScenePicturesTest, WhatIsShownLargerGetsMorePixels) {
    // Static, so that the source's function needs no capture and never refers to a local that has
    // ended with the test.
    static std::atomic<float> asked;
    Pictures::AddSource("drawing", {[](std::string_view) { return true; },
                                    [](std::string_view, float density) {
                                        asked = density;
                                        const int side = static_cast<int>(100 * density);
                                        return Pixels(side, side);
                                    }});
    SceneObject& object = Scenes::Root().AddChild("drawing");
    object.Add<Sprite>().picture = "drawing/1";
    const auto look = [this] {
        Frames(30);
        Pictures::WaitForAll();
        return asked.load();
    };
    const float usual = look();
    object.SetScale(3);
    for (int frame = 0; frame < 30; ++frame) {
        Frames(1);
        // Checked in each frame, as the change to the sharper picture must not leave a moment
        // without one.
        EXPECT_TRUE(object.Get<Sprite>()->picture.IsLoaded()) << "the smaller one is there until then";
    }
    // Three times the size need not give three times the density; nearly double is enough here.
    EXPECT_GT(look(), usual * 1.9f);
}

TEST_F(ScenePicturesTest, AFigureTakesItsNextPoseTogetherWithItsRim) {
    SceneObject& object = Scenes::Root().AddChild("figure");
    auto& figure = object.Add<Sprite>();
    auto& rim = object.AddChild("rim").Add<Sprite>();
    rim.look = Look::Outline;
    rim.original = &figure;
    figure.picture = "tile/1";
    Frames(1);
    Pictures::WaitForAll();
    const Picture next("tile/2");
    // Show is repeated each frame until it has taken effect, which it may do only when the outline
    // is ready as well. The limit of 600 frames ends the test if that never happens.
    for (int frame = 0; frame < 600 && figure.picture != next; ++frame) {
        Frames(1);
        figure.Show(next);
    }
    EXPECT_EQ(figure.picture, next);
    EXPECT_TRUE(next.Variant("outline").IsLoaded());
}

TEST_F(ScenePicturesTest, FiguresAreDrawnOnceForThemselvesAndTheirRims) {
    for (int number = 0; number < 20; ++number) {
        const Picture figure(fmt::format("tile/{}", number));
        Pictures::Prepare(figure);
        Pictures::Prepare(figure.Variant("outline"));
    }
    Pictures::WaitForAll();
    // Twenty figures and their rims make 40 requests. Drawn separately they would count 40, shared
    // 20; the bound leaves room for a few figures drawn a second time.
    EXPECT_LT(drawn, 30) << "only the first may have begun before their rims were asked for";
}
