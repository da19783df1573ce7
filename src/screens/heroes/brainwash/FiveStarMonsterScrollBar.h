#pragma once

#include <set>
#include <vector>

#include "heroes/BrainWasherInfo.h"
#include "platform/assets/Templates.h"
#include "platform/object/Event.h"
#include "platform/ui/PointerHandlers.h"

class FiveStarMonsterSlot;

/// A ring of all brain-washers that turns under the finger and comes to rest with one in the middle.
class FiveStarMonsterScrollBar : public Component, public DragHandler {
public:
    TemplateName Slot;

    std::vector<BrainWasherInfo> BrainWasherInfos;
    std::set<int> FiveStarMonsterNoList;  ///< those that the player has

    /// Another one is in the middle.
    Event<> Turned;

    /// The one in the middle, or none for a monster that the player doesn't have.
    const BrainWasherInfo* Chosen() const;

    void OnStart() override;
    bool WantsDrag(Vec2 direction) const override;
    void OnDrag(const PointerEvent& pointer) override;
    void OnDragEnd(const PointerEvent&) override { Adsorption(); }

    void SelectToMove(const FiveStarMonsterSlot& slot);
    void Btn_Right() { Glide(1); }
    void Btn_Left() { Glide(-1); }

private:
    /// That many places; a positive number brings those from the right.
    void Turn(int places);
    void Glide(int places);
    void MoveSlot(float offset);
    void Adsorption();

    std::vector<Ref<FiveStarMonsterSlot>> slots;  // from left to right
    float shift = 0;                              // of all slots, from where they rest
};
