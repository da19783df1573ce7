/*
 * Builds small trees of images and sprites and checks in which order DrawList::Collect returns
 * them, what it leaves out and which points an item covers. Order turns the list into object names
 * for comparing. The last tests check how points convert between world, layout and window.
 */
#include <gmock/gmock.h>

#include "platform/TestStage.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/DrawList.h"
#include "platform/draw/Image.h"
#include "platform/draw/RectMask.h"
#include "platform/draw/Screen.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/View.h"

using testing::ElementsAre;

namespace {

class DrawListTest : public TestStage {
protected:
    DrawListTest() : screen(NewObject("screen")) { screen.Add<Screen>(); }

    template <class T>
    static T& Add(SceneObject& parent, const std::string& name, int order = 0, SortingLayer layer = {}) {
        T& drawable = parent.AddChild(name).Add<T>();
        drawable.order = order;
        drawable.sortingLayer = layer;
        return drawable;
    }
    static std::vector<std::string> Order() {
        std::vector<std::string> names;
        for (const DrawItem& item : DrawList::Collect()) names.push_back(item.drawable->Object().name);
        return names;
    }

    SceneObject& screen;
};

TEST_F(DrawListTest, SortsByLayerThenOrderThenPlaceInTheTree) {
    Add<Image>(screen, "button");
    Add<Image>(screen, "badge");
    Add<Image>(screen, "behind", -1);
    Add<Sprite>(Scenes::Root(), "late", 5);
    Add<Sprite>(Scenes::Root(), "early", 4);
    // The layer outweighs the order: 100 in Trap still comes before 4 in the default layer.
    // "behind" has -1 and yet follows the sprites, since it belongs to the screen.
    Add<Sprite>(Scenes::Root(), "trap", 100, "Trap");
    EXPECT_THAT(Order(), ElementsAre("trap", "early", "late", "behind", "button", "badge"));
}

TEST_F(DrawListTest, AFigureStandsInsideAPopup) {
    SceneObject& popup = screen.AddChild("popup");
    popup.Add<Canvas>().sortingLayer = "Popup";
    // The panel goes by its canvas, 5, and the caption by the inner one, 7, so a sprite of order 6
    // falls between them.
    popup.Get<Canvas>()->order = 5;
    Add<Image>(popup, "panel");
    SceneObject& front = popup.AddChild("front");
    front.Add<Canvas>().order = 7;
    Add<Image>(front, "caption");
    Add<Sprite>(popup, "figure", 6, "Popup");
    EXPECT_THAT(Order(), ElementsAre("panel", "figure", "caption"));
}

TEST_F(DrawListTest, HoldsOnlyWhatIsShown) {
    Add<Image>(screen, "shown");
    Add<Image>(screen, "hidden").Object().SetShown(false);
    Add<Image>(screen, "off").SetEnabled(false);
    Add<Image>(screen, "gone").Object().Destroy();
    EXPECT_THAT(Order(), ElementsAre("shown"));
}

TEST_F(DrawListTest, MasksHideAndStopTouches) {
    SceneObject& window = screen.AddChild("window");
    window.SetSize({200, 100});
    // The window reaches from -100 to 100 and from -50 to 50. Taking 50 off the right leaves x up
    // to 50, so 60 is outside although the list itself is larger.
    window.Add<RectMask>().right = 50;
    Add<Image>(window, "list").Object().SetSize({1000, 1000});
    const DrawItem list = DrawList::Collect().front();
    EXPECT_TRUE(list.Covers({-90, 40}));
    EXPECT_FALSE(list.Covers({60, 40}));
    EXPECT_FALSE(list.Covers({0, 60}));
}

TEST_F(DrawListTest, ConversionsFollowTheCameraAtOnce) {
    Camera& camera = NewObject("camera").Add<Camera>();
    EXPECT_EQ(camera.ToLayout({1, 2}), (Vec2{100, 200}));
    camera.Object().SetPosition({0, -18});
    // Twice the size makes a world unit 50 layout units instead of 100. No frame runs before the
    // check, so nothing may be kept from the old view.
    camera.size *= 2;
    EXPECT_EQ(camera.ToLayout({1, -18}), (Vec2{50, 0}));
    EXPECT_EQ(camera.ToWorld({50, 0}), (Vec2{1, -18}));
}

TEST(ViewTest, TheLayoutGrowsInOneDirectionAndNothingIsCut) {
    struct Case {
        Vec2 window;
        Vec2 visible;
    };
    // The layout is at least 1080 by 2280: a window of 540 by 1500 doubles to 1080 by 3000 and
    // gains height, one of 1080 by 1140 gains width.
    for (const auto& [window, visible] :
         {Case{{540, 1140}, {1080, 2280}}, Case{{1080, 1140}, {2160, 2280}}, Case{{540, 1500}, {1080, 3000}}}) {
        View::SetWindow(static_cast<int>(window.x), static_cast<int>(window.y));
        EXPECT_EQ(View::Size(), visible);
        // The window counts from its top left corner, the layout from its middle with y pointing
        // up.
        EXPECT_EQ(View::FromWindow({0, 0}), (Vec2{-visible.x / 2, visible.y / 2}));
        EXPECT_EQ(View::ToWindow(View::FromWindow({17, 33})), (Vec2{17, 33}));
    }
    // The window size is shared by the whole process, so the last case must not stay behind for
    // other tests.
    View::SetWindow(540, 1140);
}

}  // namespace
