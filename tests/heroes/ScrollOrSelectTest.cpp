#include "platform/assets/Templates.h"
#include "platform/ui/ScreenTest.h"
#include "screens/heroes/ScrollOrSelect.h"

namespace {

/// A list of 3000 in a window of 900, with an edge of 100 at each end.
class ScrollOrSelectTest : public ScreenTest {
protected:
    ScrollOrSelectTest() {
        SceneObject& object = Templates::Create("list", screen);
        list = object.Get<ScrollView>();
        list->inertia = list->elastic = false;
        AddBox(*list->content, "Long", {}, {800, 3000});
        auto& gesture = AddBox("Gesture").Add<ScrollOrSelect>();
        gesture.scrollRect = list;
        gesture.TopScrollArea = &AddBox("Top", {0, 400}, {900, 100});
        gesture.BottomScrollArea = &AddBox("Bottom", {0, -400}, {900, 100});
        Frames(2);
    }

    Ref<ScrollView> list;
};

}  // namespace

TEST_F(ScrollOrSelectTest, TheFirstMovementDecides) {
    Press({0, 0});
    Move({0, 60});
    Move({50, 120});
    EXPECT_GT(list->Offset().y, 50);
    Release({50, 120});

    list->SetOffset({});
    Press({0, 0});
    Move({60, 10});
    Move({60, 300});
    EXPECT_NEAR(list->Offset().y, 0, 10) << "the list stands still";
    Move({60, -400});
    Frames(30);
    EXPECT_NEAR(list->Offset().y, 250, 20) << "half a second at its lower edge";
    Release({60, -400});
}
