/*
 * Checks the life of scene objects: the order of their callbacks, delayed destruction, references,
 * anchors and memory. Witness writes each callback into one shared list, and the fixture's Said
 * hands that list over and empties it, so each check sees only what has happened since the last
 * one. Most callbacks come only when Frames runs the engine, which is why the number of frames
 * between two steps matters.
 */
#include <gmock/gmock.h>
#include <malloc.h>
#include <sanitizer/allocator_interface.h>

#include "platform/TestStage.h"
#include "platform/object/Time.h"

using testing::ElementsAre;

namespace {

std::vector<std::string> said;

/// Writes down each callback it gets.
struct Witness : Component {
    void Say(const std::string& what) const { said.push_back(Object().name + " " + what); }
    void OnCreate() override { Say("create"); }
    void OnShow() override { Say("show"); }
    void OnStart() override { Say("start"); }
    void OnFrame() override { Say("frame"); }
    void OnHide() override { Say("hide"); }
    void OnPause(bool paused) override { Say(paused ? "pause" : "resume"); }
    void OnDestroy() override { Say("destroy"); }
};

// Its empty callbacks are there so that the engine has to start it and call it each frame like a
// real component.
struct Starter : Component {
    void OnStart() override {}
    void OnFrame() override {}
};

// The address sanitizer brings its own allocator, which the C library's statistics know nothing
// of, so it has to be asked itself.
std::size_t HeapBytes() {
#if __has_feature(address_sanitizer)
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

class ObjectTest : public TestStage {
protected:
    // The list outlives a test, so what an earlier one left there is dropped.
    ObjectTest() { said.clear(); }
    std::vector<std::string> Said() { return std::exchange(said, {}); }
};

}  // namespace

TEST_F(ObjectTest, CallbacksComeInTheirOrder) {
    SceneObject& object = NewObject("A");
    object.Add<Witness>();
    EXPECT_THAT(Said(), ElementsAre("A create", "A show"));
    Frames(1);
    // The first frame tells the component after its start that the program is running; the frame
    // itself comes last.
    EXPECT_THAT(Said(), ElementsAre("A start", "A resume", "A frame"));
    Engine::SetPaused(true);
    // Setting the same state again must not be reported a second time.
    Engine::SetPaused(true);
    Engine::SetPaused(false);
    EXPECT_THAT(Said(), ElementsAre("A pause", "A resume"));
    object.SetShown(false);
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("A hide"));
    object.SetShown(true);
    Frames(1);
    // An object that is shown again doesn't start again.
    EXPECT_THAT(Said(), ElementsAre("A show", "A frame"));
    object.Destroy();
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("A hide", "A destroy"));
}

TEST_F(ObjectTest, TheProgramEndsWithAPause) {
    NewObject("A").Add<Witness>();
    Frames(1);
    Said();
    // Quit comes before Run, so Run ends without giving the object another frame, but still
    // reports the pause, the last chance to save something.
    Engine::Quit();
    Engine::Run();
    EXPECT_THAT(Said(), ElementsAre("A pause"));
}

TEST_F(ObjectTest, AHiddenParentKeepsStartBackUntilItIsShown) {
    SceneObject& parent = NewObject("P");
    parent.SetShown(false);
    parent.AddChild("A").Add<Witness>();
    Frames(2);
    EXPECT_THAT(Said(), ElementsAre("A create"));
    parent.SetShown(true);
    parent.SetShown(false);  // hidden again before it could start
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("A show", "A hide"));
    parent.SetShown(true);
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("A show", "A start", "A resume", "A frame"));
}

TEST_F(ObjectTest, ADestroyedObjectIsGoneAtOnceButItsCodeFinishes) {
    struct Ending : Component {
        std::string text = "still here";
        std::string End() {
            Object().Destroy();
            // Reads a member after the object was destroyed. References are empty at once, but the
            // memory has to last until the running code has returned.
            return text;
        }
    };
    SceneObject& parent = NewObject("P");
    SceneObject& object = parent.AddChild("A");
    Ending& ending = object.Add<Ending>();
    const Ref<Ending> kept = &ending;
    const Ref<SceneObject> below = &object.AddChild("B");
    EXPECT_EQ(ending.End(), "still here");
    EXPECT_FALSE(kept);
    EXPECT_FALSE(below);
    EXPECT_EQ(parent.ChildCount(), 0);
    EXPECT_EQ(Scenes::Find("A"), nullptr);
    Frames(1);
    EXPECT_FALSE(kept) << "a reused place must not revive an old reference";
}

TEST_F(ObjectTest, WhatIsDestroyedInAFrameHearsNoMoreOfIt) {
    struct Destroyer : Component {
        Ref<SceneObject> victim;
        void OnFrame() override {
            if (victim) victim->Destroy();
        }
    };
    Destroyer& destroyer = NewObject("A").Add<Destroyer>();
    SceneObject& victim = NewObject("B");
    victim.Add<Witness>();
    Frames(1);
    Said();
    // A was created first and gets its frame before B, so B is destroyed in the middle of the
    // frame and must not get its own turn.
    destroyer.victim = &victim;
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("B hide", "B destroy"));
}

TEST_F(ObjectTest, SeveralComponentsOfAClassKeepTheirOrder) {
    struct Numbered : Component {
        int number = 0;
        void OnFrame() override { said.push_back(std::to_string(number)); }
    };
    SceneObject& object = NewObject();
    for (int i = 1; i <= 3; ++i) object.Add<Numbered>().number = i;
    // Get gives the first one added.
    EXPECT_EQ(object.Get<Numbered>()->number, 1);
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("1", "2", "3"));
}

TEST_F(ObjectTest, TheEarlierOfTwoDelayedEndsWinsOnItsOwnClock) {
    const Ref<SceneObject> object = &NewObject();
    const Ref<SceneObject> other = &NewObject();
    object->Destroy(5);
    // The second call brings the end forward; calls in either order must not push it back.
    object->Destroy(0.5f);
    other->Destroy(0.5f, TimeKind::Real);
    Time::SetScale(0);
    // The scaled clock stands still, so only the object on real time reaches its half second.
    Frames(31);
    EXPECT_TRUE(object);
    EXPECT_FALSE(other);
    Time::SetScale(1);
    // 29 frames are just under half a second and 31 just over it.
    Frames(29);
    EXPECT_TRUE(object);
    Frames(2);
    EXPECT_FALSE(object);
}

TEST_F(ObjectTest, ALongFrameIsShortenedBeforeItIsScaled) {
    Time::SetScale(1.8f);
    Frames(1, 0.5);
    // Half a second is first cut to a thirtieth and then scaled, which gives 0.06. Scaled first,
    // it would be cut to a thirtieth afterwards. The real time stays uncut.
    EXPECT_FLOAT_EQ(Time::Delta(), 1.8f / 30);
    EXPECT_FLOAT_EQ(Time::RealDelta(), 0.5f);
}

TEST_F(ObjectTest, AnAnchoredObjectFollowsItsParentsBox) {
    SceneObject& parent = NewObject();
    parent.SetSize({100, 200});
    SceneObject& child = parent.AddChild("corner");
    child.SetAnchor({1, 1}, {1, 1});
    child.SetAnchoredPosition({-10, -10});
    SceneObject& wide = parent.AddChild("wide");
    wide.SetAnchor({0, 0}, {1, 0});
    // The parent is 100 wide, so a width of 80 means 20 less than the parent, and this difference
    // is kept: 300 gives 280.
    wide.SetSize({80, 30});
    parent.SetSize({300, 400});
    // The upper right corner of a box of 300 by 400 is at (150, 200) from its middle; 10 less each
    // way gives (140, 190). In the world that is doubled and moved by 5, so x becomes 285.
    EXPECT_EQ(child.Position(), (Vec2{140, 190}));
    EXPECT_EQ(wide.Size(), (Vec2{280, 30}));
    parent.SetPosition({5, 0});
    parent.SetScale(2);
    EXPECT_EQ(child.WorldPosition(), (Vec2{285, 380}));
}

TEST_F(ObjectTest, KeepsItsWorldPlaceUnderANewParent) {
    SceneObject& first = NewObject();
    first.SetPosition({10, 20});
    // A negative scale mirrors the object, which a rotation and a positive scale alone could not
    // restore.
    first.SetScale({-2, 2});
    SceneObject& child = first.AddChild("child");
    child.SetPosition({1, 1});
    SceneObject& second = NewObject();
    second.SetRotation(90);
    const Transform before = child.World();
    child.SetParent(second, true);
    const Transform after = child.World();
    // Three points that don't lie on a line determine position, rotation, scale and mirroring
    // together.
    for (const Vec2 point : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}})
        EXPECT_LT(Distance(before * point, after * point), 1e-4f);
}

TEST_F(ObjectTest, TenThousandObjectsLeaveMemoryWhereItWas) {
    SceneObject& parent = NewObject();
    const auto comeAndGo = [&] {
        for (int i = 0; i < 10'000; ++i) parent.AddChild("short").Add<Starter>();
        Frames(1);
        parent.DestroyChildren();
        // Destroyed objects may still be held until the frame is over, so the heap is measured
        // only after another one.
        Frames(1);
        return HeapBytes();
    };
    comeAndGo();  // the lists keep the room that they once needed
    const std::size_t before = comeAndGo();
    EXPECT_EQ(comeAndGo(), before);
}
