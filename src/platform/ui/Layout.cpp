/*
 * Lays out children by running Arrange on the shown layouts until sizes settle. OnShow and OnHide
 * keep the shared list of shown layouts; Frame orders it by depth, while Rebuild gathers only
 * those around one object. Subclasses supply Arrange, which builds on Padding, Items, Place and
 * Resize, and the bool from the last two tells whether another round is needed.
 */
#include "platform/ui/Layout.h"

#include <algorithm>
#include <ranges>

#include "platform/object/SceneObject.h"

SCENE_COMPONENT(LayoutItem, skipped, grow)

namespace {

constexpr int kMostRounds = 5;  // a child's size may change its parent's, and the reverse

std::vector<Ref<Layout>> shownLayouts;

int Depth(const Layout& layout) {
    int depth = 0;
    for (const SceneObject* object = &layout.Object(); object; object = object->Parent()) ++depth;
    return depth;
}

// Children come first, so a parent measures sizes that are already new in the same round.
void ArrangeUntilCalm(const std::vector<Layout*>& deepestFirst) {
    for (int round = 0; round < kMostRounds; ++round) {
        bool changed = false;
        for (Layout* layout : deepestFirst) changed |= layout->Arrange();
        if (!changed) return;
    }
}

}  // namespace

void Layout::OnShow() {
    shownLayouts.push_back(this);
}
void Layout::OnHide() {
    std::erase(shownLayouts, this);
}

void Layout::Frame() {
    // Destroyed layouts must go first, as the loop below dereferences each Ref.
    std::erase_if(shownLayouts, [](const Ref<Layout>& layout) { return !layout; });
    std::vector<std::pair<int, Layout*>> byDepth;
    for (const Ref<Layout>& layout : shownLayouts) byDepth.emplace_back(Depth(*layout), layout.Get());
    std::ranges::sort(byDepth, std::greater{}, &std::pair<int, Layout*>::first);
    std::vector<Layout*> layouts;
    for (const auto& [depth, layout] : byDepth) layouts.push_back(layout);
    ArrangeUntilCalm(layouts);
}

void Layout::Rebuild(SceneObject& object) {
    std::vector<Layout*> layouts = object.GetAllBelow<Layout>();
    std::ranges::reverse(layouts);
    for (SceneObject* parent = object.Parent(); parent; parent = parent->Parent())
        for (Layout* layout : parent->GetAll<Layout>()) layouts.push_back(layout);
    ArrangeUntilCalm(layouts);
}

Layout::Sides Layout::Padding() const {
    if (padding.size() == 1) return {padding[0], padding[0], padding[0], padding[0]};
    if (padding.size() == 4) return {padding[0], padding[1], padding[2], padding[3]};
    // With any other count of numbers all sides are 0.
    return {};
}

std::vector<SceneObject*> Layout::Items() const {
    std::vector<SceneObject*> items = Object().Children();
    std::erase_if(items, [](const SceneObject* child) {
        const LayoutItem* item = child->Get<LayoutItem>();
        return !child->IsShown() || (item && item->skipped);
    });
    return items;
}

bool Layout::Place(SceneObject& item, Vec2 distance) const {
    const Rect box = Object().Box();
    const Vec2 corner{box.corner.x + distance.x, box.End().y - distance.y};
    // Y points up. A 100 by 40 child with its pivot at 0.5, 0.5 gets a position 50 right of the
    // corner and 20 below it.
    const Vec2 position = corner + Vec2{item.Pivot().x, item.Pivot().y - 1} * item.Size();
    if (Distance(position, item.Position()) < 0.01f) return false;
    item.SetPosition(position);
    return true;
}

bool Layout::Resize(SceneObject& object, Vec2 size) {
    // Tiny differences count as none; otherwise rounding could keep the rounds going.
    if (Distance(size, object.Size()) < 0.01f) return false;
    object.SetSize(size);
    return true;
}
