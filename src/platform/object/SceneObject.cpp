#include "platform/object/SceneObject.h"

#include <algorithm>

#include "platform/object/ObjectLife.h"
#include "platform/object/Scenes.h"

namespace {

std::uint64_t lastId = 0;

}  // namespace

SceneObject::SceneObject(std::string newName) : name(std::move(newName)), id(++lastId) {}

SceneObject::~SceneObject() = default;

std::vector<SceneObject*> SceneObject::Children() const {
    std::vector<SceneObject*> copy;
    copy.reserve(children.size());
    for (const auto& child : children) copy.push_back(child.get());
    return copy;
}

void SceneObject::Adopt(std::unique_ptr<SceneObject> child, int index) {
    child->parent = this;
    child->ForgetWorld();
    const auto place = std::clamp(index, 0, ChildCount());
    children.insert(children.begin() + place, std::move(child));
}

std::unique_ptr<SceneObject> SceneObject::Release() {
    auto& siblings = parent->children;
    const auto place = std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get);
    auto self = std::move(*place);
    siblings.erase(place);
    return self;
}

SceneObject& SceneObject::AddChild(std::string childName) {
    Adopt(std::make_unique<SceneObject>(std::move(childName)), ChildCount());
    SceneObject& child = *children.back();
    child.PlaceInParent();
    child.shownInTree = shownInTree;
    return child;
}

void SceneObject::SetParent(SceneObject& newParent, bool keepWorldPlace) {
    if (parent == &newParent) return;
    const Transform oldWorld = World();
    newParent.Adopt(Release(), newParent.ChildCount());
    if (keepWorldPlace) {
        const Transform local = newParent.World().Inverse() * oldWorld;
        const float mirrored = local.right.x * local.up.y - local.right.y * local.up.x < 0 ? -1.0f : 1.0f;
        rotation = Degrees(local.right * mirrored);
        scale = {local.right.Length() * mirrored, local.up.Length()};
        SetPosition(local.origin);
    } else {
        PlaceInParent();
    }
    ObjectLife::Refresh(*this);
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = parent->children;
    return static_cast<int>(std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    parent->Adopt(Release(), index);
}

SceneObject* SceneObject::Find(std::string_view path) const {
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (const auto& child : children) {
        if (child->name != first) continue;
        if (slash == std::string_view::npos) return child.get();
        if (SceneObject* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

bool SceneObject::IsWithin(const SceneObject& top) const {
    return this == &top || (parent && parent->IsWithin(top));
}

SceneObject* SceneObject::FindBelow(std::string_view childName) const {
    for (const auto& child : children) {
        if (child->name == childName) return child.get();
        if (SceneObject* found = child->FindBelow(childName)) return found;
    }
    return nullptr;
}

void SceneObject::Destroy() {
    ObjectLife::Destroy(*this);
}
void SceneObject::Destroy(float afterSeconds, TimeKind kind) {
    ObjectLife::DestroyLater(*this, afterSeconds, kind);
}

void SceneObject::DestroyChildren() {
    for (SceneObject* child : Children()) child->Destroy();
}

void SceneObject::Persist() {
    SetParent(Scenes::PersistentRoot(), true);
}

void SceneObject::SetShown(bool show) {
    if (IsGone()) return;
    shown = show;
    if (show) asleep = false;
    if (show && (!parent || parent->shownInTree))
        ObjectLife::Wake(*this);
    else
        ObjectLife::Refresh(*this);
}

// --- place and box ---

void SceneObject::ForgetWorld() {
    if (!worldKnown) return;  // then nothing below knows its place either
    worldKnown = false;
    for (const auto& child : children) child->ForgetWorld();
}

const Transform& SceneObject::World() const {
    if (!worldKnown) {
        const Transform local = Transform::From(position, rotation, scale);
        world = parent ? parent->World() * local : local;
        worldKnown = true;
    }
    return world;
}

void SceneObject::PlaceInParent() {
    const Vec2 room = parent ? parent->size : Vec2{};
    const Vec2 parentPivot = parent ? parent->pivot : Vec2{};
    ApplySize(room * (anchorTo - anchorFrom) + sizeBeyondAnchors);
    const Vec2 anchorPoint = anchorFrom + (anchorTo - anchorFrom) * pivot;
    position = room * (anchorPoint - parentPivot) + anchoredPosition;
    ForgetWorld();
}

void SceneObject::SetPosition(Vec2 value) {
    anchoredPosition += value - position;
    position = value;
    ForgetWorld();
}

void SceneObject::SetAnchoredPosition(Vec2 value) {
    SetPosition(position + value - anchoredPosition);
}

void SceneObject::SetRotation(float degrees) {
    rotation = degrees;
    ForgetWorld();
}

void SceneObject::SetScale(Vec2 value) {
    scale = value;
    ForgetWorld();
}

void SceneObject::SetWorldPosition(Vec2 value) {
    SetPosition(parent ? parent->World().Inverse() * value : value);
}

void SceneObject::SetSize(Vec2 value) {
    sizeBeyondAnchors += value - size;
    ApplySize(value);
}

void SceneObject::ApplySize(Vec2 value) {
    if (size == value) return;
    size = value;
    for (const auto& child : children) child->PlaceInParent();
}

void SceneObject::SetPivot(Vec2 share) {
    pivot = share;
    PlaceInParent();
    for (const auto& child : children) child->PlaceInParent();
}

void SceneObject::SetAnchor(Vec2 from, Vec2 to) {
    anchorFrom = from;
    anchorTo = to;
    PlaceInParent();
}

// --- components ---

Component& SceneObject::Attach(std::unique_ptr<Component> component, const ClassInfo* info, bool hasFrame) {
    Component& added = *component;
    added.object = this;
    added.info = info;
    added.hasFrame = hasFrame;
    components.push_back(std::move(component));
    ObjectLife::Create(added);
    if (!added.IsGone()) ObjectLife::SetLive(added, added.enabled && shownInTree);
    return added;
}

void SceneObject::Remove(Component& component) {
    ObjectLife::Remove(component);
}
