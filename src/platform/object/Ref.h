#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <vector>

/// Base of what a Ref can name: scene objects and components.
class Referable {
public:
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;

    /// True from the moment it was destroyed; its memory lives to the end of the frame.
    bool IsGone() const { return generations[slot] != generation; }

protected:
    Referable();
    virtual ~Referable();
    void MarkGone();

private:
    template <class T>
    friend class Ref;

    static inline std::vector<std::uint32_t> generations{0};  // by slot; slot 0 stands for none
    static inline std::vector<std::uint32_t> freeSlots;

    std::uint32_t slot;
    std::uint32_t generation;
};

/// The only way to keep an object or component: reads as none from the moment its target is destroyed.
/// T may be an interface that the target's class implements.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}

    template <class U>
        requires std::convertible_to<U*, T*> && std::derived_from<U, Referable>
    Ref(U* newTarget) {
        if (!newTarget || newTarget->IsGone()) return;
        target = newTarget;
        slot = static_cast<Referable*>(newTarget)->slot;
        generation = static_cast<Referable*>(newTarget)->generation;
    }

    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : target(other.Get()), slot(other.slot), generation(other.generation) {}

    T* Get() const { return Referable::generations[slot] == generation ? target : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

private:
    template <class U>
    friend class Ref;

    T* target = nullptr;
    std::uint32_t slot = 0;
    std::uint32_t generation = 0;
};
