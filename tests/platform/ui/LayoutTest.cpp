/*
 * Checks how rows, columns and grids place and size their children. The tests build a layout on
 * the stage, add children of known sizes, let a frame pass or rebuild at once, and then compare
 * sizes or corners. Corners turns positions into distances from the upper left corner of the
 * layout, so the expected numbers don't depend on pivots. Changes to a layout's fields are
 * followed by a frame before anything is read.
 */
#include <gmock/gmock.h>

#include <ctime>

#include "platform/TestStage.h"
#include "platform/ui/Grid.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Line.h"

using testing::ElementsAre;
using testing::Pair;

class LayoutTest : public TestStage {
protected:
    template <class T>
    T& NewLayout(Vec2 size) {
        SceneObject& object = NewObject();
        object.SetSize(size);
        return object.Add<T>();
    }
    static SceneObject& AddItem(Layout& layout, Vec2 size) {
        SceneObject& item = layout.Object().AddChild("item");
        item.SetSize(size);
        return item;
    }
    /// Upper left corners of the children, counted from that of the layout.
    static std::vector<std::pair<float, float>> Corners(const Layout& layout) {
        std::vector<std::pair<float, float>> corners;
        const Rect box = layout.Object().Box();
        for (const SceneObject* item : layout.Object().Children()) {
            // A box is relative to its object's pivot, so the position is added to bring the
            // corner into the space of the layout. Heights grow upward there; the subtraction
            // below turns them into distances from the top.
            const Vec2 corner = item->Position() + Vec2{item->Box().corner.x, item->Box().End().y};
            corners.emplace_back(std::round(corner.x - box.corner.x), std::round(box.End().y - corner.y));
        }
        return corners;
    }
};

TEST_F(LayoutTest, LinesUpChildrenAndLeavesOutHiddenDestroyedAndSkippedOnes) {
    Row& row = NewLayout<Row>({500, 100});
    row.spacing = 10;
    row.padding = {20, 5, 0, 5};
    AddItem(row, {100, 50}).SetPivot({0, 0});
    AddItem(row, {70, 50}).SetShown(false);
    AddItem(row, {70, 50}).Destroy();
    AddItem(row, {70, 50}).Add<LayoutItem>().skipped = true;
    AddItem(row, {60, 90});
    Frames(1);
    const auto corners = Corners(row);
    // The first child starts after the padding of 20. Of the height of 100, 90 is left between the
    // paddings, and a child 50 high is centred in it: 5 + (90 - 50) / 2 = 25. The last one follows
    // at 20 + 100 + 10 = 130, with no gap for the three in between.
    EXPECT_THAT(corners.front(), Pair(20, 25));
    EXPECT_THAT(corners.back(), Pair(130, 5));
}

TEST_F(LayoutTest, ColumnFitsItsChildrenAndWhatHoldsItFollowsAtOnce) {
    Column& page = NewLayout<Column>({400, 10});
    page.fit = true;
    SceneObject& inner = AddItem(page, {300, 0});
    Column& list = inner.Add<Column>();
    list.fit = true;
    list.spacing = 10;
    SceneObject& last = AddItem(page, {300, 40});
    AddItem(list, {300, 100});
    AddItem(list, {300, 100});

    Layout::Rebuild(inner);
    // Two items of 100 and a gap of 10 make 210, and with the 40 of the last child the page gets
    // 250. No frame passes here: rebuilding the inner one has to reach the page as well.
    EXPECT_EQ(inner.Size().y, 210);
    EXPECT_EQ(page.Object().Size().y, 250);
    EXPECT_EQ(last.Position().y, page.Object().Box().corner.y + 20);
}

TEST_F(LayoutTest, GrowingChildrenShareWhatIsLeft) {
    Row& row = NewLayout<Row>({400, 50});
    row.stretch = true;
    AddItem(row, {100, 10});
    SceneObject& one = AddItem(row, {0, 10});
    one.Add<LayoutItem>().grow = 1;
    SceneObject& two = AddItem(row, {0, 10});
    two.Add<LayoutItem>().grow = 2;
    Frames(1);
    // Of 400, the fixed child takes 100. The remaining 300 is shared 1 to 2, which gives 100 and
    // 200, and stretching raises the height from 10 to 50.
    EXPECT_EQ(one.Size(), (Vec2{100, 50}));
    EXPECT_EQ(two.Size(), (Vec2{200, 50}));
}

TEST_F(LayoutTest, GridBreaksLinesAndGrowsDownward) {
    Grid& grid = NewLayout<Grid>({330, 10});
    grid.Object().SetPivot({0.5f, 1});
    grid.cell = {100, 80};
    grid.spacing = {10, 20};
    grid.fit = true;
    for (int i = 0; i < 4; ++i) AddItem(grid, {100, 80});
    Frames(1);
    // Three cells need 3 * 100 + 2 * 10 = 320 of the 330, so the fourth opens a line at 80 + 20 =
    // 100. When centred, the full line starts at (330 - 320) / 2 = 5 and the lone cell at (330 -
    // 100) / 2 = 115.
    EXPECT_THAT(Corners(grid), ElementsAre(Pair(0, 0), Pair(110, 0), Pair(220, 0), Pair(0, 100)));
    EXPECT_EQ(grid.Object().Size().y, 180);
    grid.centred = true;
    Frames(1);
    EXPECT_THAT(Corners(grid), ElementsAre(Pair(5, 0), Pair(115, 0), Pair(225, 0), Pair(115, 100)));
}

TEST_F(LayoutTest, ThoseThatAreGoneCostNothing) {
    const auto measure = [] {
        const std::clock_t begin = std::clock();
        for (int i = 0; i < 1000; ++i) Layout::Frame();
        return std::clock() - begin;
    };
    const auto before = measure();
    for (int i = 0; i < 20'000; ++i) NewObject().Add<Row>();
    Scenes::Root().DestroyChildren();
    Frames(1);
    // Processor time is compared, with 10 ms to spare for a thousand calls, so even a short walk
    // over 20,000 dead rows in each call would show.
    EXPECT_LT(measure(), before + CLOCKS_PER_SEC / 100);
}
