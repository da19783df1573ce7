/*
 * Opens scenes and templates one by one, in two languages, and checks that a player could read the
 * texts and hit the buttons. Both test suites share one fixture, whose parameter is the name of
 * the scene or template. For each language the screen is built anew, given some frames to open,
 * examined by Look() and saved as a picture. Checks of wiring and of wide windows come on top,
 * depending on the suite.
 */
#include <filesystem>

#include "core/popups/PopUp.h"
#include "pictures/Legible.h"
#include "platform/TestStage.h"
#include "platform/assets/SceneFile.h"
#include "platform/draw/Image.h"
#include "platform/draw/RectMask.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/Screen.h"
#include "platform/draw/Text.h"
#include "platform/draw/View.h"
#include "platform/text/Terms.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"
#include "tutorials/PlayTutorialPopup.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kLanguages[] = {"en", "zh-TW"};
// For these, texts need only fit their boxes and buttons may be of any size.
constexpr const char* kForDevelopers[] = {"Showroom", "debug-panel", "debug-row"};

constexpr float kSmallestButton = 100;  // that a finger can hit on a phone, in layout units
constexpr float kTolerance = 0.1f;

constexpr int kUntilOpen = 30;  // frames

/// Opens scenes and templates by themselves, without a server, and looks at what stands in their files.
class EveryScreen : public TestStage, public testing::WithParamInterface<std::string> {
protected:
    // Strictness and language belong to the whole program, not to this object, so the destructor
    // sets both back for the tests that follow.
    EveryScreen() { SceneFile::SetStrict(true); }
    ~EveryScreen() override {
        SceneFile::SetStrict(false);
        Terms::SetLanguage("en");
    }

    // Texts and positions are judged by what is shown now, the size for a finger also on hidden
    // buttons and toggles. The family names the folder for the picture, and the language in its
    // name keeps the two pictures apart.
    void Look(const std::string& family, const char* language) {
        for (Text* text : Scenes::FindShown<Text>())
            EXPECT_TRUE(CanBeRead(*text))
                << language << ": \"" << text->Shown() << "\" is too small or too long for " << PathOf(text->Object());
        for (const SceneObject* object : AllToTap())
            EXPECT_TRUE(CanBeHit(*object)) << PathOf(*object) << " is too small for a finger";
        for (const Button* button : Scenes::FindShown<Button>())
            if (!button->Object().GetInParents<RectMask>())
                EXPECT_TRUE(IsOnScreen(button->Object())) << PathOf(button->Object()) << " can't be reached";
        const fs::path folder = fs::path(PICTURES_FOLDER) / family;
        fs::create_directories(folder);
        EXPECT_TRUE(Renderer::SavePicture(folder / (GetParam() + "-" + language + ".png")));
    }

    /// Also of what is hidden at first. The list of lessons only ever shows those of its scene.
    static void CheckReceivers() {
        for (const Button* button : Scenes::Root().GetAllBelow<Button>())
            for (const NamedCall& call : button->click)
                EXPECT_TRUE(call.HasReceiver() || button->Object().GetInParents<PlayTutorialPopup>())
                    << PathOf(button->Object()) << ": nobody takes " << call.Method();
    }

    /// A box that opens in a window wider than a phone still dims all of it.
    void CheckVeilsOfAWideWindow() {
        // The window outlives this test, so its size is kept and set back at the end.
        const Vec2 window = View::WindowSize();
        // At three to four this is wider than a phone, so the view is wider than the screen inside
        // it. A veil must cover the view, give or take one unit, while the screen keeps its
        // narrower shape.
        View::SetWindow(900, 1200);
        SceneObject& screen = Templates::Create("screen", Scenes::Root());
        Templates::Create(GetParam(), screen);
        EXPECT_LT(screen.Size().x, View::Size().x) << "and nothing else is torn apart";
        for (const Image* image : Scenes::FindShown<Image>())
            if (image->Object().name == "veil")
                EXPECT_GE(image->Object().Size().x, View::Size().x - 1) << PathOf(image->Object());
        screen.Destroy();
        View::SetWindow(static_cast<int>(window.x), static_cast<int>(window.y));
    }

    void SaveInAWideWindow() {
        EXPECT_TRUE(
            Renderer::SavePicture(fs::path(PICTURES_FOLDER) / "scenes" / (GetParam() + "-wide.png"), 1600, 900));
    }

private:
    // Whether the strict sizes apply: not to developers' pages, to things outside of a Screen or
    // to what lies in a PopUp. A scale of 0 has to be left out for another reason too, as
    // IsLegible() divides by it.
    static bool IsForPlayers(const SceneObject& object) {
        // What has no size yet grows when it is opened; a message may be opening right now.
        return std::ranges::find(kForDevelopers, GetParam()) == std::end(kForDevelopers) &&
               object.GetInParents<Screen>() && ScaleOf(object) > 0 && !object.GetInParents<PopUp>();
    }

    static bool CanBeRead(Text& text) {
        return IsForPlayers(text.Object()) ? IsLegible(text, kTolerance) : text.Fits();
    }

    /// Also what is hidden at first.
    static std::vector<const SceneObject*> AllToTap() {
        std::vector<const SceneObject*> all;
        for (const Button* button : Scenes::Root().GetAllBelow<Button>()) all.push_back(&button->Object());
        for (const Toggle* toggle : Scenes::Root().GetAllBelow<Toggle>()) all.push_back(&toggle->Object());
        return all;
    }

    static bool CanBeHit(const SceneObject& object) {
        // The size as it appears, after scaling, and its shorter side counts: 120 by 130 at a
        // scale of 0.8 is 96 by 104 and too small.
        const Vec2 size = object.Size() * ScaleOf(object);
        return !IsForPlayers(object) || std::min(size.x, size.y) >= kSmallestButton - kTolerance;
    }

    static std::string PathOf(const SceneObject& object) {
        // Stops one step below the root, whose own name would be the same in each message.
        return object.Parent() && object.Parent()->Parent() ? PathOf(*object.Parent()) + "/" + object.name
                                                            : object.name;
    }

    static bool IsOnScreen(const SceneObject& object) {
        const Vec2 half = View::Size() * 0.5f;
        // The middle of the view is the origin, so half its size is the limit on either side. Only
        // the centre of the button has to lie within; its edges may stick out.
        const Vec2 middle = object.World() * object.Box().Centre();
        return std::abs(middle.x) <= half.x && std::abs(middle.y) <= half.y;
    }
};

using EveryScene = EveryScreen;
using EveryTemplate = EveryScreen;

// GoogleTest allows just letters, digits and underscores in these names. Two files that differ in
// nothing but - and _ would get the same name, which it refuses.
std::string NameOf(const testing::TestParamInfo<std::string>& info) {
    std::string name = info.param;
    std::ranges::replace(name, '-', '_');
    return name;
}

}  // namespace

TEST_P(EveryScene, OpensAndCanBeRead) {
    for (const char* language : kLanguages) {
        Terms::SetLanguage(language);
        // Loaded again for each language, after the language is set, so the checks see the scene
        // as it opens in that language.
        Scenes::Load(GetParam());
        Frames(1);
        CheckReceivers();
        Frames(kUntilOpen);
        Look("scenes", language);
    }
    // Taken once after the loop, so this picture shows the last language, zh-TW.
    SaveInAWideWindow();
}
// Makes one test for each name that SceneNames() returns, so a new scene is covered without a
// change here.
INSTANTIATE_TEST_SUITE_P(Files, EveryScene, testing::ValuesIn(SceneFile::SceneNames()), NameOf);

TEST_P(EveryTemplate, StandsByItself) {
    for (const char* language : kLanguages) {
        Terms::SetLanguage(language);
        SceneObject& screen = Templates::Create("screen", Scenes::Root());
        Templates::Create(GetParam(), screen);
        Frames(kUntilOpen);
        Look("templates", language);
        // Without this, the texts and buttons of the first language would still be found when the
        // second is examined.
        screen.Destroy();
    }
    CheckVeilsOfAWideWindow();
}
INSTANTIATE_TEST_SUITE_P(Files, EveryTemplate, testing::ValuesIn(Templates::Names()), NameOf);
