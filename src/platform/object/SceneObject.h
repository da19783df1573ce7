#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/Geometry.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/Component.h"
#include "platform/object/Ref.h"

enum class TimeKind { Game, Real };

/// A node of the one tree that holds sprites, screens and rules alike. It has a place, a box and components.
///
/// Place: position, rotation and scale count from the parent's pivot. An object of a screen may instead be anchored to
/// a share of its parent's box; its position then follows when that box changes.
class SceneObject final : public Referable {
public:
    explicit SceneObject(std::string name);
    ~SceneObject() override;

    std::string name;
    std::string tag = "Untagged";
    int layer = 0;
    std::uint64_t Id() const { return id; }

    // Tree. Children that were destroyed are no children any more.
    SceneObject* Parent() const { return parent; }
    /// A copy, so that a loop may add and destroy children.
    std::vector<SceneObject*> Children() const;
    int ChildCount() const { return static_cast<int>(children.size()); }
    SceneObject& Child(int index) const { return *children.at(static_cast<std::size_t>(index)); }
    SceneObject& AddChild(std::string childName);
    void SetParent(SceneObject& newParent, bool keepWorldPlace = false);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    /// Below this object: "A/B" by path, or none.
    SceneObject* Find(std::string_view path) const;
    /// It is that object or somewhere below it.
    bool IsWithin(const SceneObject& top) const;
    /// The first of that name among all descendants.
    SceneObject* FindBelow(std::string_view childName) const;
    /// Removes the object for everybody else at once; its memory lives to the end of the frame.
    void Destroy();
    /// With two orders the earlier one wins.
    void Destroy(float afterSeconds, TimeKind kind = TimeKind::Game);
    void DestroyChildren();
    /// Survives every scene load, with its children.
    void Persist();

    // Shown or hidden.
    bool IsShown() const { return shown; }
    bool IsShownInTree() const { return shownInTree; }
    void SetShown(bool show);

    // Place.
    Vec2 Position() const { return position; }
    void SetPosition(Vec2 value);
    float Rotation() const { return rotation; }
    void SetRotation(float degrees);
    Vec2 Scale() const { return scale; }
    void SetScale(Vec2 value);
    void SetScale(float value) { SetScale(Vec2{value, value}); }
    const Transform& World() const;
    Vec2 WorldPosition() const { return World().origin; }
    void SetWorldPosition(Vec2 value);

    // Box.
    Vec2 Size() const { return size; }
    void SetSize(Vec2 value);
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 share);
    /// The box in the object's own coordinates.
    Rect Box() const { return {-(size * pivot), size}; }
    /// Ties the object to a share (0 to 1) of its parent's box; where both ends differ its size follows too.
    void SetAnchor(Vec2 from, Vec2 to);
    Vec2 AnchoredPosition() const { return anchoredPosition; }
    void SetAnchoredPosition(Vec2 value);

    // Components, in the order in which they were added; several of one class are allowed.
    template <class T>
    T& Add();
    template <class T>
    T* Get() const;
    template <class T>
    std::vector<T*> GetAll() const;
    /// Of this object or the nearest parent that has one.
    template <class T>
    T* GetInParents() const;
    /// Of this object and all below it, parents first; hidden ones too.
    template <class T>
    T* GetBelow() const;
    template <class T>
    std::vector<T*> GetAllBelow() const;
    void Remove(Component& component);
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

private:
    friend class ClassInfo;
    friend class ObjectLife;

    Component& Attach(std::unique_ptr<Component> component, const ClassInfo* info, bool hasFrame);
    void Adopt(std::unique_ptr<SceneObject> child, int index);
    std::unique_ptr<SceneObject> Release();
    void PlaceInParent();
    void ApplySize(Vec2 value);
    void ForgetWorld();
    template <class T>
    void Collect(std::vector<T*>& found) const;

    std::uint64_t id;
    SceneObject* parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children;
    std::vector<std::unique_ptr<Component>> components;

    bool shown = true;
    bool shownInTree = false;
    bool asleep = false;  // a file marked it hidden and nobody has shown it yet

    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};
    Vec2 size;
    Vec2 pivot{0.5f, 0.5f};
    Vec2 anchorFrom{0.5f, 0.5f};
    Vec2 anchorTo{0.5f, 0.5f};
    Vec2 anchoredPosition;
    Vec2 sizeBeyondAnchors;

    mutable Transform world;
    mutable bool worldKnown = false;
};

template <class T>
T& SceneObject::Add() {
    constexpr bool hasFrame = !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
    return static_cast<T&>(Attach(std::make_unique<T>(), ClassInfo::Of<T>(), hasFrame));
}

template <class T>
T* SceneObject::Get() const {
    return ComponentOf<T>(*this);
}

template <class T>
std::vector<T*> SceneObject::GetAll() const {
    std::vector<T*> found;
    for (const auto& component : components)
        if (auto* match = dynamic_cast<T*>(component.get()); match && !component->IsGone()) found.push_back(match);
    return found;
}

template <class T>
T* SceneObject::GetInParents() const {
    for (const SceneObject* object = this; object; object = object->parent)
        if (T* found = object->Get<T>()) return found;
    return nullptr;
}

template <class T>
T* SceneObject::GetBelow() const {
    if (T* found = Get<T>()) return found;
    for (const auto& child : children)
        if (T* found = child->GetBelow<T>()) return found;
    return nullptr;
}

template <class T>
void SceneObject::Collect(std::vector<T*>& found) const {
    for (T* match : GetAll<T>()) found.push_back(match);
    for (const auto& child : children) child->Collect(found);
}

template <class T>
std::vector<T*> SceneObject::GetAllBelow() const {
    std::vector<T*> found;
    Collect(found);
    return found;
}
