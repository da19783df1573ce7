/*
 * Turns the object trees into one list from back to front and paints it. Collect walks both roots
 * with a DrawState that scopes change on the way down, then sorts plain numbers instead of the
 * items themselves. Draw goes through that list, leaves out what cannot be seen and hands the
 * painter each remaining item's transform and state before the drawable draws. The lists are
 * static buffers that the next Collect overwrites.
 */
#include "platform/draw/DrawList.h"

#include "platform/draw/Camera.h"
#include "platform/draw/ConvexShape.h"
#include "platform/draw/Painter.h"
#include "platform/draw/View.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Scenes.h"

/// Goes through the shown part of the tree and notes every drawable with the state that the scopes above it made.
class DrawWalk {
public:
    explicit DrawWalk(std::vector<DrawItem>& newItems) : items(newItems) {}

    void Visit(const SceneObject& object, const DrawState& above) {
        if (!object.IsShownInTree()) return;
        const DrawState* state = &above;
        DrawState changed;
        // Scopes have a pass of their own before the drawables, so they also affect drawables that
        // stand before them on the same object.
        for (const auto& component : object.Components())
            if (component->drawRole == Component::DrawRole::Scope && component->IsLive()) {
                // The state above is copied only at the first live scope; further scopes of this
                // object change the same copy, and siblings never see it.
                if (state != &changed) changed = above;
                static_cast<const DrawScope&>(*component).Apply(changed);
                state = &changed;
            }
        for (const auto& component : object.Components())
            if (component->drawRole == Component::DrawRole::Drawable && component->IsLive())
                Note(static_cast<Drawable&>(*component), *state);
        // Children come after the object's own drawables, so at equal layer and order they lie
        // above it.
        for (int i = 0; i < object.ChildCount(); ++i) Visit(object.Child(i), *state);
    }

private:
    void Note(Drawable& drawable, const DrawState& state) {
        const bool own = drawable.sortingLayer.IsSet();
        // Under a scope with order 10, an order of 2 becomes 12; with a sorting layer of its own
        // it stays 2.
        items.push_back({&drawable, state, own ? drawable.sortingLayer.Level() : state.layer,
                         own ? drawable.order : state.order + drawable.order});
    }

    std::vector<DrawItem>& items;
};

namespace {

constexpr std::int64_t kMiddleOrder = 1 << 23;

/// Layer, order and place in the tree in one number, which sorts fast.
std::uint64_t SortKey(const DrawItem& item, std::size_t index) {
    // Shifts negative orders into 24 unsigned bits: -1 becomes 8388607 and 0 becomes 8388608.
    // Orders beyond that range are clamped, or they would spill into the layer's bits.
    const auto order =
        static_cast<std::uint64_t>(std::clamp<std::int64_t>(item.order + kMiddleOrder, 0, 2 * kMiddleOrder - 1));
    // The index makes each key unique and keeps tree order among equals, although the sort itself
    // isn't stable. The layer has only the top eight bits.
    return static_cast<std::uint64_t>(item.layer) << 56 | order << 32 | index;
}

bool IsInView(const DrawItem& item, const Transform& place) {
    const Vec2 reach = View::Size() * 0.5f;
    const Rect bounds = item.drawable->Bounds();
    const Vec2 centre = place * bounds.Centre();
    // Half the upright box around the turned one: bounds of 4 by 2 after a quarter turn give 1 by
    // 2.
    const Vec2 half{(std::abs(place.right.x) * bounds.size.x + std::abs(place.up.x) * bounds.size.y) / 2,
                    (std::abs(place.right.y) * bounds.size.x + std::abs(place.up.y) * bounds.size.y) / 2};
    return std::abs(centre.x) - half.x <= reach.x && std::abs(centre.y) - half.y <= reach.y;
}

}  // namespace

Transform DrawItem::Place() const {
    return state.toLayout * drawable->Object().World();
}

bool DrawItem::Covers(Vec2 layoutPoint) const {
    // The mask is in layout units, so it is tested before the point goes into the object's own
    // coordinates.
    if (state.mask && !ConvexShape::Contains(*state.mask, layoutPoint)) return false;
    return drawable->Bounds().Contains(Place().Inverse() * layoutPoint);
}

std::span<const DrawItem> DrawList::Collect() {
    static std::vector<DrawItem> found;
    static std::vector<std::uint64_t> keys;
    static std::vector<DrawItem> sorted;
    static const int defaultLayer = SortingLayer("Default").Level();

    found.clear();
    DrawState state;
    state.layer = defaultLayer;
    state.toLayout = Camera::Main() ? Camera::Main()->WorldToLayout() : Transform{{100, 0}, {0, 100}, {}};
    DrawWalk walk(found);
    walk.Visit(Scenes::Root(), state);
    walk.Visit(Scenes::PersistentRoot(), state);

    keys.clear();
    for (std::size_t i = 0; i < found.size(); ++i) keys.push_back(SortKey(found[i], i));
    std::ranges::sort(keys);
    sorted.clear();
    for (const std::uint64_t key : keys) sorted.push_back(found[key & 0xFFFFFFFF]);
    return sorted;
}

int DrawList::Draw(Painter& painter) {
    const Camera* camera = Camera::Main();
    const Vec2 shake = camera ? camera->WorldToLayout().Direction(camera->ShakeOffset()) : Vec2{};
    int drawn = 0;
    for (const DrawItem& item : Collect()) {
        // A mask with fewer than three corners encloses nothing. It has to be caught here, as the
        // painter takes an empty mask for none.
        if (item.state.alpha <= 0 || (item.state.mask && item.state.mask->size() < 3)) continue;
        Transform place = item.Place();
        // Only what is seen through the camera shakes; Place itself stays without it, and so does
        // Covers.
        if (!item.state.onScreen) place.origin += shake;
        if (!IsInView(item, place)) continue;
        painter.Begin(place, item.state);
        item.drawable->Draw(painter);
        ++drawn;
    }
    return drawn;
}
