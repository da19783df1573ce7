#pragma once

#include <cstddef>

#include "platform/object/Component.h"
#include "platform/overlap/OverlapShape.h"

class CharacterCore;
class Room;

/// A trap in the floor. It springs on the first hero that steps on it during a fight, and that is the end of it.
class Trap : public Component, public OverlapListener {
public:
    static constexpr std::size_t kMostOnAFloor = 2;

    int No = 0;  ///< its item number, 4 to 12
    Ref<::Room> Room;
    Ref<CharacterCore> TargetCharacterCore;  ///< who sprang it
    bool Triggering = false;

    static Trap& Create(int no, ::Room& room, Vec2 place);

    /// While the finger drags it, it lies above everything.
    void SetHeld(bool held);
    /// It won't stay where it is.
    void SetFaded(bool faded);
    /// Out of the floor, unused.
    void Remove();

    void OnOverlap(OverlapShape& other) override;
    /// One that was just sprung doesn't outlast its fight.
    void OnHide() override;

private:
    bool IsSprungBy(const CharacterCore& hero) const;
    Routine Spring();
    /// Used up.
    void DestroyTrap();

    bool isHeld = false;
};
