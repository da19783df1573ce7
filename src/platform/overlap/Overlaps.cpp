/*
 * Keeps the list of shown shapes, answers questions about it and finds the contacts of each frame.
 * Step takes a snapshot with Look, compares pairs that are near each other, tells listeners of
 * contacts that the last step didn't have, and only then pushes solid shapes apart. Two things
 * last from step to step: the place where each shape was seen, and the list of contacts.
 */
#include "platform/overlap/Overlaps.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "platform/Guarded.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/SceneObject.h"
#include "platform/overlap/Layers.h"
#include "platform/overlap/Outline.h"
#include "platform/overlap/OverlapShape.h"

SCENE_COMPONENT(OverlapShape, kind, offset, size, solid)

namespace {

/// A longer way in one frame is no flight but a new place: nothing between the two was touched.
constexpr float kLongestFlight = 2;

// Edges that just meet count too, so a box without size still meets what it lies on.
bool Meet(const Rect& a, const Rect& b) {
    return a.corner.x <= b.End().x && b.corner.x <= a.End().x && a.corner.y <= b.End().y && b.corner.y <= a.End().y;
}

// The box stands at the end of the way and is stretched back to its start: a corner at x 10, width
// 1 and a way of 3 give a corner at 7 and width 4.
Rect Around(const Rect& box, Vec2 way) {
    const Vec2 low{std::min(0.0f, -way.x), std::min(0.0f, -way.y)};
    return {box.corner + low, box.size + Vec2{std::abs(way.x), std::abs(way.y)}};
}

}  // namespace

class OverlapRunner {
public:
    struct Live {
        Ref<OverlapShape> shape;
        // A copy, so that the list can be searched without going through the shape.
        std::uint64_t number;
        // Empty until the first step after the shape appears, so a shape that is shown again has
        // no way from where it was hidden.
        std::optional<Vec2> lastPlace;
    };

    static void Add(OverlapShape& shape) {
        // Keeps the list sorted by number: a shape that is shown again returns to its old position
        // among the others.
        const auto after = std::ranges::upper_bound(live, shape.number, {}, &Live::number);
        live.insert(after, {&shape, shape.number, {}});
    }
    static void Remove(const OverlapShape& shape) {
        std::erase_if(live, [&](const Live& one) { return one.number == shape.number; });
    }

    // Without a layer, shapes of all layers are looked at. The result follows the list, so older
    // shapes come first.
    static std::vector<OverlapShape*> Touching(Rect box, std::optional<int> layer) {
        std::vector<OverlapShape*> found;
        for (const Live& one : live)
            if (OverlapShape* shape = one.shape.Get();
                shape && (!layer || shape->Object().layer == *layer) && shape->Touches(box))
                found.push_back(shape);
        return found;
    }

    static void Step() {
        const std::vector<Moving> shapes = Look();
        std::vector<Contact> now;
        std::vector<std::pair<OverlapShape*, OverlapShape*>> pressed;
        // The shapes are sorted by their left edges. Once one begins to the right of where shape i
        // ends, all later ones do too, and the inner loop can stop.
        for (std::size_t i = 0; i < shapes.size(); ++i)
            for (std::size_t k = i + 1; k < shapes.size() && shapes[k].reach.corner.x <= shapes[i].reach.End().x; ++k)
                Compare(shapes[i], shapes[k], now, pressed);
        // Holds searches by halves, so the list must be in this order before it is kept for the
        // next step.
        std::ranges::sort(now, {}, &Contact::numbers);
        // Has to come after the comparisons, which still look up the last step's contacts. `now`
        // is copied, as the loop below goes on using it.
        const std::vector<Contact> before = std::exchange(contacts, now);
        for (const Contact& contact : now) {
            if (Holds(before, contact)) continue;
            Tell(contact.older, contact.newer);
            Tell(contact.newer, contact.older);
        }
        for (const auto& [a, b] : pressed) PushApart(*a, *b);
    }

private:
    struct Moving {
        OverlapShape* shape;
        std::uint64_t number;
        Outline outline;
        Vec2 way;    // since the last frame
        Rect reach;  // all it may have touched on the way
    };
    struct Contact {
        std::pair<std::uint64_t, std::uint64_t> numbers;  // the older shape first
        Ref<OverlapShape> older, newer;
    };

    static inline std::vector<Live> live;         // by number
    static inline std::vector<Contact> contacts;  // by numbers

    static bool Holds(const std::vector<Contact>& list, const Contact& contact) {
        return std::ranges::binary_search(list, contact.numbers, {}, &Contact::numbers);
    }

    /// All live shapes from left to right.
    static std::vector<Moving> Look() {
        std::vector<Moving> shapes;
        shapes.reserve(live.size());
        for (Live& one : live) {
            OverlapShape* shape = one.shape.Get();
            if (!shape) continue;
            const Vec2 place = shape->Object().WorldPosition();
            Vec2 way = one.lastPlace ? place - *one.lastPlace : Vec2{};
            // Without a way, the shape is tested only where it stands now.
            if (way.Length() > kLongestFlight) way = {};
            // Taken before PushApart moves anything, so a push becomes part of the way in the next
            // step.
            one.lastPlace = place;
            Outline outline = Outline::Of(*shape);
            const Rect reach = Around(outline.Bounds(), way);
            shapes.push_back({shape, one.number, std::move(outline), way, reach});
        }
        // The number settles the order of shapes with equal left edges.
        std::ranges::sort(shapes, {},
                          [](const Moving& moving) { return std::pair(moving.reach.corner.x, moving.number); });
        return shapes;
    }

    static void Compare(const Moving& a, const Moving& b, std::vector<Contact>& now,
                        std::vector<std::pair<OverlapShape*, OverlapShape*>>& pressed) {
        const SceneObject &first = a.shape->Object(), &second = b.shape->Object();
        // The cheap tests come first; shapes of one object never meet each other.
        if (&first == &second || !Layers::Meet(first.layer, second.layer) || !Meet(a.reach, b.reach)) return;
        Contact contact{{a.number, b.number}, a.shape, b.shape};
        // The snapshot runs from left to right, so `a` may be the newer one. A pair needs the same
        // numbers in each step to be found again.
        if (a.number > b.number) contact = {{b.number, a.number}, b.shape, a.shape};
        const bool wereTogether = Holds(contacts, contact);
        // A new contact is sought along the whole way, with `b` taken as resting: ways of 1 and -1
        // make a way of 2. A pair that was already together is judged only by where it stands now;
        // otherwise the way out of the contact would still count as touching.
        if (!Touch(a.outline, b.outline, wereTogether ? Vec2{} : a.way - b.way)) return;
        now.push_back(std::move(contact));
        // Noted in each step in which the two touch, not only when the contact is new.
        if (a.shape->solid && b.shape->solid && first.layer == second.layer) pressed.emplace_back(a.shape, b.shape);
    }

    static void Tell(const Ref<OverlapShape>& own, const Ref<OverlapShape>& other) {
        if (!own || !other) return;
        // A listener may add or remove components, so the loop walks a list of its own.
        std::vector<Ref<Component>> components;
        for (const auto& component : own->Object().Components()) components.emplace_back(component.get());
        for (const Ref<Component>& component : components) {
            // Asked anew before each call, as an earlier listener may have ended the component or
            // the other shape.
            if (!component || !component->IsLive() || !other) continue;
            if (auto* listener = dynamic_cast<OverlapListener*>(component.Get()))
                Guarded("OnOverlap", [&] { listener->OnOverlap(*other); });
        }
    }

    /// Each gives way by half, on the axis on which they overlap less.
    static void PushApart(OverlapShape& a, OverlapShape& b) {
        // Measured now, as listeners or an earlier push may have moved the objects. Circles and
        // capsules are pushed by their upright boxes too.
        const Rect first = a.Bounds(), second = b.Bounds();
        const Vec2 between = second.Centre() - first.Centre();
        // Two boxes of size 1 by 1 with centres 0.8 apart in x overlap by 0.2 in x and 1 in y, so
        // each moves 0.1 along x.
        const Vec2 overlap = (first.size + second.size) * 0.5f - Vec2{std::abs(between.x), std::abs(between.y)};
        if (overlap.x <= 0 || overlap.y <= 0) return;
        // `copysign` gives a direction even for a distance of 0, so shapes with the same centre
        // part as well.
        const Vec2 push = overlap.x < overlap.y ? Vec2{std::copysign(overlap.x / 2, between.x), 0}
                                                : Vec2{0, std::copysign(overlap.y / 2, between.y)};
        a.Object().SetWorldPosition(a.Object().WorldPosition() - push);
        b.Object().SetWorldPosition(b.Object().WorldPosition() + push);
    }
};

Rect OverlapShape::Bounds() const {
    return Outline::Of(*this).Bounds();
}
bool OverlapShape::Touches(Rect worldBox) const {
    const Transform& world = Object().World();
    // No point of the shape is farther from its centre than half the diagonal at the larger scale:
    // size 3 by 4 at scale 1 reaches 2.5. If the centre isn't within that distance of the box on
    // both axes, no outline needs to be built.
    const float reach = size.Length() / 2 * std::max(world.right.Length(), world.up.Length());
    const Vec2 round{reach, reach};
    if (!Rect{worldBox.corner - round, worldBox.size + round * 2}.Contains(world * offset)) return false;
    const Outline outline = Outline::Of(*this);
    return Meet(outline.Bounds(), worldBox) && Touch(outline, Outline::Of(worldBox));
}
void OverlapShape::OnShow() {
    OverlapRunner::Add(*this);
}
void OverlapShape::OnHide() {
    OverlapRunner::Remove(*this);
}

std::vector<OverlapShape*> Overlaps::InBox(Rect box) {
    return OverlapRunner::Touching(box, {});
}
std::vector<OverlapShape*> Overlaps::AtPoint(Vec2 point, int layer) {
    return OverlapRunner::Touching({point, {}}, layer);
}
void Overlaps::Step() {
    OverlapRunner::Step();
}
