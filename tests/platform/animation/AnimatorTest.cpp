/*
 * Runs an animator on a small graph of states and checks which state plays, which methods its
 * events call and how it changes a sprite and child objects. The fixture hangs the animator and a
 * witness component on one object; the witness writes its calls into a shared list. A test sets
 * values or triggers, lets frames pass and then reads the state and the list. The last tests read
 * graphs on their own, without the engine.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/TestStage.h"
#include "platform/animation/Animator.h"
#include "platform/draw/Sprite.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/Time.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> called;

struct EventWitness : Component {
    void Start() { called.emplace_back("start"); }
    void Hit(int strength) { called.push_back("hit " + std::to_string(strength)); }
    void Say(const std::string& text) { called.push_back(text); }
};
// The graph names its calls as text, so a method has to be listed here for an event to find it.
SCENE_COMPONENT(EventWitness, Start, Hit, Say)

constexpr const char* kGraph = R"(
<graph>
  <value name="is_moving"/>
  <value name="attack_speed" is="1"/>
  <trigger name="attack"/>
  <trigger name="stop"/>
  <state name="idle" clip="idle"/>
  <state name="walk" seconds="1" loops="true"><event at="0.5" call="Say" with="step"/></state>
  <state name="attack" seconds="1" speed="attack_speed">
    <event at="0" call="Start"/>
    <event at="0.5" call="Hit" with="7"/>
    <event at="0.5" call="NobodyHasThis"/>
    <event at="1" call="Say" with="done"/>
  </state>
  <go to="idle" when="stop"/>
  <go from="idle walk" to="attack" when="attack"/>
  <go from="attack" to="idle" atEnd="true"/>
  <go from="idle" to="walk" when="is_moving" seconds="0.25"/>
  <go from="walk" to="idle" when="!is_moving"/>
</graph>)";

class AnimatorTest : public TestStage {
protected:
    AnimatorTest() {
        called.clear();
        // Sources are added for the whole run, not for one animator, so the static lets only the
        // first test add this one.
        [[maybe_unused]] static const bool added = [] {
            Clips::AddSource([](std::string_view figure, std::string_view clip) -> std::optional<Clip> {
                if (figure == "torn") throw std::runtime_error("figures.tsv, line 7");
                if (figure != "test") return {};
                if (clip == "cast") return Clip{.seconds = 1, .move = FigureMove::Cast};
                if (clip == "fall")
                    return Clip{.seconds = 1, .frames = {"test/1", "test/2", "test/3"}, .move = FigureMove::Die};
                return Clip{.seconds = 1, .loops = true, .frames = {"test/1", "test/2"}};
            });
            return true;
        }();
        animator.graph = AnimatorGraph::Read(kGraph, "test.xml");
        animator.figure = "test";
        object.Add<EventWitness>();
        // Takes the animator into idle, 0.25 s into its clip; the times in the tests count on from
        // there.
        Pass(0.25f);
    }
    // Frames of 1/64 s add up without rounding error; 0.3 s is 19.2 frames and becomes 19, or
    // 0.297 s.
    void Pass(float seconds) { Frames(static_cast<int>(seconds * 64 + 0.5f), 1.0 / 64); }
    // Takes the calls out as it returns them, so each check sees just those since the one before.
    std::vector<std::string> Called() { return std::exchange(called, {}); }

    SceneObject& object = NewObject();
    Animator& animator = object.Add<Animator>();
};

}  // namespace

TEST_F(AnimatorTest, ATriggerSetInAFrameShowsAtItsEndAndIsUsedOnce) {
    animator.SetTrigger("attack");
    EXPECT_TRUE(animator.IsPlaying("idle"));
    Frames(1);
    EXPECT_TRUE(animator.IsPlaying("attack"));
    // GetBool reads a trigger too, and gives false once a transition has used it up.
    EXPECT_FALSE(animator.GetBool("attack"));
    Pass(1);
    EXPECT_TRUE(animator.IsPlaying("idle"));
    Pass(1);
    EXPECT_TRUE(animator.IsPlaying("idle"));
}

// No transition leads from attack to attack, so the second trigger stays set until attack has
// ended and idle can use it.
TEST_F(AnimatorTest, ATriggerWaitsForAStateThatUsesIt) {
    animator.SetTrigger("attack");
    Frames(1);
    animator.SetTrigger("attack");
    Pass(1);
    Frames(1);
    EXPECT_TRUE(animator.IsPlaying("attack")) << "the second attack follows the first";
    animator.SetTrigger("stop");
    Frames(1);
    EXPECT_TRUE(animator.IsPlaying("idle")) << "from any state";
}

// Idle goes over to walk in 0.25 s, or 16 frames, so both play after the first frame and just walk
// after 19 more.
TEST_F(AnimatorTest, BothSidesOfARunningTransitionCountAsPlaying) {
    animator.SetBool("is_moving", true);
    Frames(1);
    EXPECT_TRUE(animator.IsPlaying("idle"));
    EXPECT_TRUE(animator.IsPlaying("walk"));
    Pass(0.3f);
    EXPECT_FALSE(animator.IsPlaying("idle"));
}

TEST_F(AnimatorTest, EventsCallMethodsByNameAtTheirTime) {
    animator.SetTrigger("attack");
    Frames(2);
    EXPECT_THAT(Called(), ElementsAre("start"));
    // The event that nobody answers also falls at 0.5 s and must not keep the others from being
    // called.
    Pass(0.5f);
    EXPECT_THAT(Called(), ElementsAre("hit 7"));
    Pass(0.5f);
    EXPECT_THAT(Called(), ElementsAre("done"));
    animator.Play("walk");
    // Without this the transition on !is_moving would leave walk; with it, 3 s of a loop of 1 s
    // call step at 0.5, 1.5 and 2.5 s.
    animator.SetBool("is_moving", true);
    Pass(3);
    EXPECT_THAT(Called(), ElementsAre("step", "step", "step"));
}

TEST_F(AnimatorTest, SpeedScalesTheClip) {
    animator.SetFloat("attack_speed", 2);
    animator.SetTrigger("attack");
    Frames(1);
    Pass(0.5f);
    EXPECT_THAT(Called(), ElementsAre("start", "hit 7", "done"));
    EXPECT_TRUE(animator.IsPlaying("idle"));
}

TEST_F(AnimatorTest, OnRealTimeItPlaysDuringAPause) {
    Time::SetScale(0);
    animator.SetTrigger("attack");
    Pass(1);
    EXPECT_THAT(Called(), IsEmpty());
    // The 0.25 s of real time pass the event at 0 but not those at 0.5.
    animator.onRealTime = true;
    Pass(0.25f);
    EXPECT_THAT(Called(), ElementsAre("start"));
}

TEST_F(AnimatorTest, SwitchedOffItHoldsThePoseHiddenItBeginsAnew) {
    auto& sprite = object.Add<Sprite>();
    // Idle is now at 0.25 + 0.5 = 0.75 s, in the second half of its clip, where the second of two
    // pictures shows.
    Pass(0.5f);
    EXPECT_EQ(sprite.picture.Address(), "test/2");
    animator.SetTrigger("attack");
    Pass(0.25f);
    // Attack stops at about 0.25 s. The 2 s switched off don't count, so 0.3 s more goes just past
    // the event at 0.5.
    animator.SetEnabled(false);
    Pass(2);
    EXPECT_TRUE(animator.IsPlaying("attack"));
    EXPECT_THAT(Called(), ElementsAre("start"));
    animator.SetEnabled(true);
    Pass(0.3f);
    EXPECT_THAT(Called(), ElementsAre("hit 7"));

    animator.SetBool("is_moving", true);
    animator.SetFloat("attack_speed", 2);
    // Hiding drops the state, its time and the switch, so idle begins at its first picture; the
    // number attack_speed stays as set.
    object.SetShown(false);
    object.SetShown(true);
    Frames(1);
    EXPECT_TRUE(animator.IsPlaying("idle"));
    EXPECT_EQ(sprite.picture.Address(), "test/1");
    EXPECT_FALSE(animator.GetBool("is_moving"));
    EXPECT_EQ(animator.GetFloat("attack_speed"), 2);
}

TEST_F(AnimatorTest, AFigureThatCantBeReadStandsStillAndIsLoggedOnce) {
    std::vector<std::string> logged;
    Log::SetListener([&](Log::Level, std::string_view text) { logged.emplace_back(text); });
    animator.figure = "torn";
    Pass(0.25f);
    // The listener writes to a local list, so it has to go before the test ends.
    Log::SetListener({});
    EXPECT_TRUE(animator.IsPlaying("idle"));
    EXPECT_THAT(logged, ElementsAre(testing::HasSubstr("figures.tsv, line 7")));
}

TEST_F(AnimatorTest, CurvesMoveObjectsRelativeToTheirPlaceAndGiveItBack) {
    SceneObject& panel = object.AddChild("Panel");
    panel.SetPosition({100, 0});
    panel.SetScale(2);
    animator.graph = AnimatorGraph::Read(R"(
        <graph>
          <value name="over"/>
          <state name="in" seconds="1"><curve of="Panel" x="0:10 1:0" scale="0:0 1:1"/></state>
          <state name="out"/>
          <go to="out" when="over"/>
        </graph>)",
                                         "test.xml");
    animator.Play("in");
    // Halfway the curves give 5 and 0.5. The place is added to, 100 + 5 = 105, and the scale is
    // multiplied, 2 * 0.5 = 1.
    Pass(0.5f);
    EXPECT_NEAR(panel.Position().x, 105, 0.01);
    EXPECT_NEAR(panel.Scale().x, 1, 0.01);
    animator.SetBool("over", true);
    // The state out has no curve for the panel, so its own place and scale must come back.
    Frames(1);
    EXPECT_NEAR(panel.Position().x, 100, 0.01);
    EXPECT_EQ(panel.Scale().x, 2);
}

TEST_F(AnimatorTest, AFigureThatIsInterruptedStopsGlowing) {
    auto& sprite = object.Add<Sprite>();
    animator.graph = AnimatorGraph::Read(
        "<graph><state name='idle' clip='idle'/><state name='cast' clip='cast'/></graph>", "test.xml");
    animator.Play("cast");
    Pass(0.5f);
    EXPECT_GT(sprite.glow, 0.1f);
    EXPECT_GT((sprite.pose * Vec2{}).y, 0);
    animator.Play("idle");
    Frames(1);
    EXPECT_EQ(sprite.glow, 0);
    EXPECT_EQ(sprite.pose * Vec2{}, Vec2(0, 0));
}

TEST_F(AnimatorTest, WhoFallsLiesBeforeItDissolves) {
    const auto& sprite = object.Add<Sprite>();
    animator.graph = AnimatorGraph::Read("<graph><state name='fall' clip='fall'/></graph>", "test.xml");
    // By half of the clip the last picture already lies there, where equal shares would still show
    // test/2; dissolving has the time after that.
    Pass(0.5f);
    EXPECT_EQ(sprite.picture, Picture("test/3"));
    EXPECT_EQ(sprite.dissolve, 0);
    Pass(0.25f);
    EXPECT_GT(sprite.dissolve, 0.2f);
}

TEST(AnimatorGraph, MistakesAreNamedWithTheirLine) {
    // A message begins with the file and the line of the faulty element, which the line breaks in
    // the xml decide. A speed has to name a value declared above its state, hence the "yet".
    const struct {
        const char* xml;
        const char* message;
    } cases[] = {
        {"<graph>\n<state name='a'/>\n<go from='a' to='b' atEnd='true'/></graph>", "x.xml:3: there is no state \"b\""},
        {"<graph>\n<state name='a'/><go to='a' when='fast'/></graph>",
         "x.xml:2: there is no value or trigger \"fast\""},
        {"<graph>\n<state name='a'><curve colour='0:1'/></state></graph>", "x.xml:2: unknown attribute \"colour\""},
        {"<graph>\n<state name='a'><curve x='1:1 0:2'/></state></graph>", "x.xml:2: the times must rise"},
        {"<graph>\n<state name='a' loop='true'/></graph>", "x.xml:2: unknown attribute \"loop\""},
        {"<graph>\n<state name='a' speed='fast'/></graph>", "x.xml:2: there is no value \"fast\" yet"},
        {"<graph></graph>", "x.xml:1: there is no state"},
    };
    for (const auto& [xml, message] : cases) {
        try {
            AnimatorGraph::Read(xml, "x.xml");
            ADD_FAILURE() << message;
        } catch (const FileError& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
}

TEST(AnimatorGraph, EveryFileCanBeRead) {
    for (const auto& entry : std::filesystem::directory_iterator(Folders::Assets() / "animations"))
        if (entry.path().extension() == ".xml") EXPECT_NO_THROW(AnimatorGraph::Load(entry.path().stem().string()));
}
