#pragma once

#include "combat/BattleEvents.h"
#include "platform/object/Event.h"

class CharacterCore;

/// Takes a fallen fighter out of the battle: out of every list and square, out of others' minds, then out of sight.
class DieEventHandler {
public:
    explicit DieEventHandler(CharacterCore& owner) : self(owner) {}

    Event<const DeadEventArgs&> DeadEvent;

    /// Acts once for each fighter. Rooms call it, too, when they clear away the heroes that are left.
    void OnDieEvent();

private:
    void LeaveBattle();
    void EndBossEffect();
    void Complete();

    CharacterCore& self;
    bool hasDied = false;
};
