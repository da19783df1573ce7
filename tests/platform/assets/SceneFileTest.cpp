/*
 * Writes scene and template files into a folder of its own, builds scenes from them and checks the
 * objects, their fields, the faults reported and the order of a change of scene. The components
 * record their calls in one shared list, which a test compares with the expected order.
 * Scenes::Load just asks for a scene, which is built at the end of the frame that runs next, so
 * Frames has to follow it. FaultOf builds at once instead and catches what strict reading throws.
 */
#include <gmock/gmock.h>
#include <stdlib.h>

#include <filesystem>
#include <fstream>

#include "platform/Log.h"
#include "platform/TestStage.h"
#include "platform/animation/Tween.h"
#include "platform/assets/SceneFile.h"
#include "platform/object/NamedCall.h"
#include "platform/object/Time.h"

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::vector<std::string> wakened;

enum class Mood { Calm, Angry };

struct Guard : Component {
    int strength = 0;
    Mood mood = Mood::Calm;
    Ref<SceneObject> door;
    std::vector<Ref<Guard>> friends;
    std::vector<NamedCall> alarm;
    TemplateName helper;
    std::vector<int> heard;
    int childrenWhenCreated = 0;

    void Btn_Hear(int value) { heard.push_back(value); }
    void OnCreate() override {
        wakened.push_back(Object().name);
        childrenWhenCreated = Object().ChildCount();
    }
};
// heard and childrenWhenCreated are left out: they record what happened and are not set from a
// scene file.
SCENE_COMPONENT(Guard, strength, mood, door, friends, alarm, helper, Btn_Hear)

/// Writes down how a scene comes and goes.
struct Diary : Component {
    void Write(const char* what) const { wakened.push_back(Object().name + ' ' + what); }
    void OnCreate() override { Write("created"); }
    void OnStart() override { Write("started"); }
    void OnFrame() override { Write("frame"); }
    void OnDestroy() override { Write("destroyed"); }
};
SCENE_COMPONENT(Diary)

/// Outlives its scene, with all that its object holds.
struct Settler : Component {
    void OnCreate() override { Object().Persist(); }
};
SCENE_COMPONENT(Settler)

struct Shell : Component {
    // Puts it behind the others although its object stands first in the file: "shell" ends the
    // list in the Tower scene.
    static constexpr bool kCreatedLast = true;
    void OnCreate() override { wakened.push_back("shell"); }
};
SCENE_COMPONENT(Shell)

/// A folder of files that a test writes itself.
class SceneFileTest : public TestStage {
protected:
    SceneFileTest() {
        fs::remove_all(folder);
        fs::create_directories(folder / "scenes");
        fs::create_directories(folder / "templates");
        setenv("DRUVAN_ASSETS", folder.c_str(), 1);
        SceneFile::SetStrict(true);
        wakened.clear();
    }
    ~SceneFileTest() override {
        // Strictness and the variable hold for the whole process, so both are put back for the
        // tests that follow.
        SceneFile::SetStrict(false);
        unsetenv("DRUVAN_ASSETS");
        fs::remove_all(folder);
    }

    /// Files are read once in a run, so each test names its own.
    void Write(const std::string& file, const std::string& text) { std::ofstream(folder / file) << text; }

    // Gives the text of the fault thrown while building, or a phrase that none of the expected
    // faults match. It needs strict reading, as a fault is otherwise logged and not thrown.
    std::string FaultOf(const std::string& name, const std::string& scene) {
        Write("scenes/" + name + ".xml", scene);
        try {
            SceneFile::BuildScene(name, Scenes::Root());
        } catch (const FileError& fault) {
            return fault.what();
        }
        return "no fault";
    }

private:
    // The process id keeps apart test runs that go on at the same time.
    const fs::path folder = fs::temp_directory_path() / ("scene-files-" + std::to_string(getpid()));
};

}  // namespace

TEST_F(SceneFileTest, BuildsObjectsFieldsReferencesAndTemplates) {
    // The attributes of the template are its parameters with their defaults: {strength} becomes
    // the value given where the template is used, or else 3. Objects written inside a use go below
    // the one marked as slot.
    Write("templates/room-guard.xml", R"xml(<template strength="3" door="">
  <object size="10 20">
    <Guard strength="{strength}" door="{door}"/>
    <object name="Hand" slot="true"/>
  </object>
</template>)xml");
    // Left, Right, Gate and Hand stand after the captain who names them, so a reference may point
    // forward. Hand exists three times, twice inside the guards, and the captain must get the one
    // beside him.
    Write("scenes/Tower.xml", R"xml(<scene>
  <object name="Shell"><Shell/></object>
  <object name="Captain" size="100 100">
    <Guard mood="Angry" friends="#Left #Right" door="#Hand" alarm="Guard.Btn_Hear(7)" helper="room-guard"/>
    <object name="Cellar" hidden="true"><Guard/></object>
  </object>
  <room-guard name="Left" door="#Gate" at="5 6"/>
  <room-guard name="Right" strength="9" size="30 40"><object name="Sword"/></room-guard>
  <object name="Gate"/>
  <object name="Hand"/>
</scene>)xml");
    Scenes::Load("Tower");
    EXPECT_EQ(Scenes::Find("Captain"), nullptr) << "the load waits for the end of the frame";
    Frames(1);
    // Cellar is missing because it is hidden; it is created when it is first shown.
    EXPECT_THAT(wakened, ElementsAre("Captain", "Left", "Right", "shell"));

    const Guard& captain = *Scenes::Find("Captain")->Get<Guard>();
    EXPECT_EQ(captain.mood, Mood::Angry);
    EXPECT_EQ(captain.friends[1]->strength, 9);
    EXPECT_EQ(captain.friends[0]->door->name, "Gate");
    EXPECT_EQ(captain.door->Parent(), captain.Object().Parent()) << "the file's own, not that of a guard before it";
    EXPECT_EQ(Scenes::Find("Left")->Position(), (Vec2{5, 6}));
    EXPECT_NE(Scenes::Find("Right/Hand/Sword"), nullptr);
    captain.alarm[0]();
    EXPECT_THAT(captain.heard, ElementsAre(7));

    wakened.clear();
    Scenes::Find("Cellar")->SetShown(true);
    EXPECT_THAT(wakened, ElementsAre("Cellar"));
    // Made without attributes, so its strength is the default 3; its one child is Hand.
    const Guard& helper = *captain.helper.Create(Scenes::Root()).Get<Guard>();
    EXPECT_EQ(helper.strength, 3);
    EXPECT_EQ(helper.childrenWhenCreated, 1) << "created inside the call, when all below it exists";
}

TEST_F(SceneFileTest, ErrorsNameFileLineAndFault) {
    // Each fault is matched as a part of the text, so F6 asks just for file and line, and F7 to F9
    // just for the wording.
    const struct {
        const char* name;
        const char* scene;
        const char* fault;
    } cases[] = {
        {"F1", "<scene>\n<object>\n<Gard/></object></scene>", "scenes/F1.xml:3: unknown class Gard"},
        {"F2", "<scene><object><Guard power=\"1\"/></object></scene>", "scenes/F2.xml:1: Guard has no field power"},
        {"F3", "<scene>\n<object><Guard strength=\"x\"/></object></scene>", "scenes/F3.xml:2: \"x\" is no number"},
        {"F4", "<scene>\n\n<object><Guard door=\"#Gate\"/></object></scene>",
         "scenes/F4.xml:3: there is no object \"#Gate\""},
        {"F5", "<scene><no-such-panel/></scene>", "templates/no-such-panel.xml: there is no such file"},
        {"F6", "<scene><object>", "scenes/F6.xml:1: "},
        {"F7", "<scene><object colour=\"red\"/></scene>", "an object has no colour"},
        {"F8", "<scene><object><Guard alarm=\"Guard.Btn_Run\"/></object></scene>", "Guard has no method Btn_Run"},
        {"F9", "<scene><object><Guard mood=\"Bored\"/></object></scene>", "unknown value \"Bored\""},
    };
    for (const auto& [name, scene, fault] : cases) EXPECT_THAT(FaultOf(name, scene), HasSubstr(fault)) << scene;
}

TEST_F(SceneFileTest, ALoadKeepsOnlyPersistentObjects) {
    Write("scenes/First.xml",
          "<scene><object name=\"Old\"/><object name=\"Music\"><object name=\"Disc\"/></object></scene>");
    Write("scenes/Second.xml", "<scene><object name=\"New\"/></scene>");
    Scenes::Load("First");
    Frames(1);
    Scenes::Find("Music")->Persist();
    const Ref<SceneObject> old = Scenes::Find("Old");
    // There is no such file, and the failed load must leave the present scene standing.
    Scenes::Load("Nowhere");
    Frames(1);
    EXPECT_TRUE(old);
    Scenes::Load("Second");
    Frames(1);
    // A Ref turns false when its object is destroyed. Music was told to persist and takes its
    // child along.
    EXPECT_FALSE(old);
    EXPECT_NE(Scenes::Find("Music/Disc"), nullptr);
    EXPECT_NE(Scenes::Find("New"), nullptr);
}

// Settler stands first, so the ship leaves the scene before its Diary and the crew are created;
// each must still be created and started once.
TEST_F(SceneFileTest, WhatPersistsWhileItIsCreatedStartsWhole) {
    Write("scenes/Harbour.xml",
          "<scene><object name=\"Ship\"><Settler/><Diary/><object name=\"Crew\"><Diary/></object></object></scene>");
    Scenes::Load("Harbour");
    Frames(2);
    EXPECT_THAT(wakened, ElementsAre("Ship created", "Crew created", "Ship started", "Crew started", "Ship frame",
                                     "Crew frame"));
}

TEST_F(SceneFileTest, ALoadHasItsOrderAndEndsWhatTheOldSceneBegan) {
    Write("scenes/Day.xml", "<scene><object name=\"Sun\"><Diary/></object></scene>");
    Write("scenes/Night.xml",
          "<scene><object name=\"Moon\"><Diary/></object><object name=\"Star\"><Diary/></object></scene>");
    Diary& listener = Scenes::PersistentRoot().AddChild("Listener").Add<Diary>();
    Scenes::Loaded().Subscribe(listener, [](const std::string& name) { wakened.push_back("loaded " + name); });
    Scenes::Load("Day");
    Frames(1);
    Diary& sun = *Scenes::Find("Sun")->Get<Diary>();
    // Three things are begun that belong to the sun. The call and the routine still get their turn
    // in its last frame, but the tween must not live on.
    sun.After(0, [] { wakened.push_back("routine"); });
    sun.Run([]() -> Routine {
        co_await EndOfFrame();
        wakened.push_back("end of frame");
    }());
    Tween::Scale(sun.Object(), 2, 0).Delay(0.001f).Then([] { wakened.push_back("tween"); });
    // Switched off, the listener writes no frames of its own but still hears of the loaded scene.
    listener.SetEnabled(false);
    Scenes::Load("Night");
    // The pause holds the tween through the last frame of Day. The load sets the scale back to 1,
    // so a tween that had survived would end in the next frame and add its line.
    Time::SetScale(0);
    wakened.clear();
    Frames(1);
    EXPECT_EQ(Time::Scale(), 1);
    Frames(1);
    // The old scene finishes its frame and is destroyed before the new one is created; Loaded
    // comes between creating and starting.
    EXPECT_THAT(wakened, ElementsAre("Sun started", "Sun frame", "routine", "end of frame", "Sun destroyed",
                                     "Moon created", "Star created", "loaded Night", "Moon started", "Star started",
                                     "Moon frame", "Star frame"));
}

TEST_F(SceneFileTest, WhoGoesWithItsSceneMayStillLookAround) {
    struct Looking : Component {
        void OnDestroy() override { wakened.push_back(Scenes::Find("Nobody") ? "somebody" : "nobody"); }
    };
    Write("scenes/Empty.xml", "<scene/>");
    NewObject().Add<Looking>();
    // Below the persistent root it outlives the load and goes when the engine stops, which gives
    // the second entry.
    Scenes::PersistentRoot().AddChild("object").Add<Looking>();
    Scenes::Load("Empty");
    Frames(1);
    EXPECT_THAT(wakened, ElementsAre("nobody"));
    Engine::Stop();
    EXPECT_THAT(wakened, ElementsAre("nobody", "nobody"));
    // The destructor of the base class stops the engine once more, so it has to run again.
    Engine::Start({.window = false});
}

TEST_F(SceneFileTest, InPlayAFaultIsLoggedAndTheRestIsBuilt) {
    SceneFile::SetStrict(false);
    std::vector<std::string> logged;
    Log::SetListener([&](Log::Level, std::string_view text) { logged.emplace_back(text); });
    // An object that is never closed makes the whole file unreadable, while in Faulty just the
    // unknown component is left out.
    Write("scenes/Torn.xml", "<scene><object>");
    Write("scenes/Faulty.xml", "<scene>\n<object><Gard/></object>\n<object name=\"Gate\"/></scene>");
    for (const char* name : {"Torn", "Faulty"}) {
        Scenes::Load(name);
        Frames(1);
    }
    Log::SetListener({});
    EXPECT_THAT(logged, ElementsAre(HasSubstr("scenes/Torn.xml:1: "), "scenes/Faulty.xml:2: unknown class Gard"));
    EXPECT_NE(Scenes::Find("Gate"), nullptr);
}
