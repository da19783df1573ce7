/*
 * Checks how shapes on scene objects meet, how they answer questions about points and boxes, and
 * how solid ones move apart. Each test places shapes with NewShape and either asks them directly
 * or lets frames pass, after which witnesses have noted the meetings in a common list. Reading the
 * list empties it, so a meeting that is reported again in a later frame would show up as an extra
 * line.
 */
#include <gmock/gmock.h>

#include "platform/TestStage.h"
#include "platform/overlap/Layers.h"
#include "platform/overlap/OverlapShape.h"
#include "platform/overlap/Overlaps.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Shared by the whole file, because a witness knows nothing of the test it stands in. It outlives
// each test, so the fixture clears it at the start.
std::vector<std::string> said;

struct Witness : Component, OverlapListener {
    void OnOverlap(OverlapShape& other) override { said.push_back(Object().name + " meets " + other.Object().name); }
};

class OverlapTest : public TestStage {
protected:
    OverlapTest() { said.clear(); }

    // The size is the full width and height: a box of {1, 1} at the origin reaches from -0.5 to
    // 0.5.
    OverlapShape& NewShape(const std::string& name, Vec2 position, const char* layer = "Default", Vec2 size = {1, 1},
                           OverlapShape::Kind kind = OverlapShape::Kind::Box) {
        SceneObject& object = NewObject(name);
        object.SetPosition(position);
        object.layer = Layers::Number(layer);
        OverlapShape& shape = object.Add<OverlapShape>();
        shape.size = size;
        shape.kind = kind;
        return shape;
    }
    std::vector<std::string> Said() { return std::exchange(said, {}); }
    // Keeps the order of the shapes and names an object once for each of its shapes found, so
    // tests can check both.
    static std::vector<std::string> Names(const std::vector<OverlapShape*>& shapes) {
        std::vector<std::string> names;
        for (const OverlapShape* shape : shapes) names.push_back(shape->Object().name);
        return names;
    }
};

}  // namespace

TEST_F(OverlapTest, OneMeetingForEachContact) {
    SceneObject& hero = NewShape("hero", {0, 0}, "Enemy").Object();
    NewShape("area", {0.5f, 0}).Object().Add<Witness>();
    Frames(3);
    // The boxes overlap through all three frames, but only the first contact is told.
    EXPECT_THAT(Said(), ElementsAre("area meets hero")) << "also when they overlap from the beginning";
    // Parting is not told. It only ends the contact, so that coming back counts as a new one.
    hero.SetPosition({5, 0});
    Frames(3);
    EXPECT_THAT(Said(), IsEmpty());
    hero.SetPosition({0, 0});
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("area meets hero"));
}

TEST_F(OverlapTest, HiddenShapesMeetNobody) {
    SceneObject& area = NewShape("area", {0, 0}).Object();
    area.Add<Witness>();
    area.SetShown(false);
    NewShape("hero", {0, 0}, "Enemy");
    Frames(2);
    EXPECT_THAT(Said(), IsEmpty());
    // Nothing has moved: being shown is enough to begin a contact with what already stands there.
    area.SetShown(true);
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("area meets hero"));
}

TEST_F(OverlapTest, FastShotsDontSkip) {
    SceneObject& shot = NewShape("shot", {0, 0}, "Default", {0.1f, 0.1f}, OverlapShape::Kind::Circle).Object();
    shot.Add<Witness>();
    // It covers 0.6 to 0.9 across and -0.2 to 0.4 in height, so the shot's path along y = 0
    // crosses it, though the shot touches it neither at 0 nor at 1.5. The one beside begins at a
    // height of 0.5 and is missed.
    NewShape("on the way", {0.75f, 0.1f}, "Enemy", {0.3f, 0.6f}, OverlapShape::Kind::Capsule);
    NewShape("beside", {0.75f, 0.8f}, "Enemy", {0.3f, 0.6f}, OverlapShape::Kind::Capsule);
    Frames(1);
    shot.SetPosition({1.5f, 0});
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("shot meets on the way"));
    Frames(1);  // they part
    // The straight line back crosses the same capsule. A step of 1.5 is swept for contacts, while
    // one of 21.5 counts as being put elsewhere.
    shot.SetPosition({-20, 0});
    Frames(1);
    EXPECT_THAT(Said(), IsEmpty()) << "put elsewhere, it doesn't fly there";
}

TEST_F(OverlapTest, ShapesAreWhatTheyLookLike) {
    using Kind = OverlapShape::Kind;
    // Points are relative to the centre. The point (0.9, 0.9) is 1.27 away from it: inside the
    // upright box, but outside the circle of radius 1 and the turned box, which reaches only 1 in
    // that direction but 1.41 along the axes. The capsule of {1, 3} has ends of radius 0.5 around
    // y = 1 and -1, so (0.45, 1.45) is 0.64 from the upper one and outside. The longer side
    // decides which way a capsule lies.
    const struct {
        Kind kind;
        Vec2 size;
        float degrees;
        Vec2 point;
        bool inside;
    } cases[] = {
        {Kind::Box, {2, 2}, 0, {0.9f, 0.9f}, true},        {Kind::Box, {2, 2}, 45, {0.9f, 0.9f}, false},
        {Kind::Box, {2, 2}, 45, {1.3f, 0}, true},          {Kind::Circle, {2, 2}, 0, {0.9f, 0.9f}, false},
        {Kind::Circle, {2, 2}, 0, {0.7f, 0.7f}, true},     {Kind::Capsule, {1, 3}, 0, {0, 1.45f}, true},
        {Kind::Capsule, {1, 3}, 0, {0.45f, 1.45f}, false}, {Kind::Capsule, {1, 3}, 0, {0.45f, 0.9f}, true},
        {Kind::Capsule, {3, 1}, 0, {1.45f, 0}, true},
    };
    for (const auto& [kind, size, degrees, point, inside] : cases) {
        // Stands away from the origin, and the point is moved along with it, so a test that
        // ignored the object's position would fail.
        OverlapShape& shape = NewShape("shape", {10, 0}, "Monster", size, kind);
        shape.Object().SetRotation(degrees);
        EXPECT_EQ(shape.Touches(point + Vec2{10, 0}), inside)
            << static_cast<int>(kind) << " at " << point.x << ' ' << point.y;
        shape.Object().Destroy();
    }
}

TEST_F(OverlapTest, QueriesSeeWhatStandsThereNow) {
    NewShape("b", {3, 0}, "Monster");
    NewShape("a", {0, 0}, "Enemy");
    // This object carries two shapes, and the query returns each of them, hence "c" twice.
    NewShape("c", {1, 0}, "Trap").Object().Add<OverlapShape>();
    NewShape("far", {9, 9}, "Monster");
    // No frame has passed since the shapes were made, yet they are found. They come in the order
    // they were made, not by their position.
    EXPECT_THAT(Names(Overlaps::InBox({{-1, -1}, {4, 2}})), ElementsAre("b", "a", "c", "c"));
    // The point lies just on the right edge of "a", which still counts as touching; the layer
    // keeps out the others.
    EXPECT_THAT(Names(Overlaps::AtPoint({0.5f, 0}, Layers::Number("Enemy"))), ElementsAre("a"));
    EXPECT_THAT(Names(Overlaps::AtPoint({0.5f, 0}, Layers::Number("Monster"))), IsEmpty());
}

TEST_F(OverlapTest, StandBasesPushEachOtherApart) {
    OverlapShape& left = NewShape("left", {0, 0}, "CharacterStandBase");
    OverlapShape& right = NewShape("right", {0.6f, 0.1f}, "CharacterStandBase");
    left.solid = true;
    Frames(2);
    EXPECT_EQ(left.Object().Position(), Vec2(0, 0)) << "one that is dragged is not solid and pushes nobody";
    right.solid = true;
    Frames(2);
    // The boxes overlap by 0.4 across and by 0.9 in height. They part along the shorter way and
    // share it evenly: 0 - 0.2 and 0.6 + 0.2, which leaves them exactly one width apart, with the
    // height unchanged.
    EXPECT_NEAR(left.Object().Position().x, -0.2f, 0.001);
    EXPECT_NEAR(right.Object().Position().x, 0.8f, 0.001);
    EXPECT_NEAR(right.Object().Position().y, 0.1f, 0.001);
}
