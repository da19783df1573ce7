/*
 * Moves a row of seven reused slots over the list of washers, wrapping round at both ends. The
 * slots keep their order on the screen; Turn gives them new list indexes and places them with
 * shift added. Drags go through MoveSlot and end in Adsorption, while arrows and taps go through
 * Glide, and both ways end with shift at 0.
 */
#include "screens/heroes/brainwash/FiveStarMonsterScrollBar.h"

#include <algorithm>
#include <cmath>

#include "core/ItemManager.h"
#include "core/records/BaseData.h"
#include "platform/animation/Tween.h"
#include "screens/heroes/brainwash/FiveStarMonsterSlot.h"

SCENE_COMPONENT(FiveStarMonsterScrollBar, Slot, Btn_Right, Btn_Left)

namespace {

constexpr int kShown = 7;
constexpr int kMiddle = kShown / 2;
constexpr float kSpace = 170;
constexpr float kRestSeconds = 0.2f;

int Wrapped(int index, int count) {
    // In C++ the remainder keeps the sign: -2 of 10 gives -2, then 8. count must not be 0.
    return (index % count + count) % count;
}

}  // namespace

void FiveStarMonsterScrollBar::OnStart() {
    BrainWasherInfos = BrainWasherInfo::All();
    for (const auto& monster : ItemManager::Instance()->monster_items) FiveStarMonsterNoList.insert(monster->MonsterNo);
    const auto owned = std::ranges::find_if(
        BrainWasherInfos, [this](const auto& washer) { return FiveStarMonsterNoList.contains(washer.kind->No); });
    for (int i = 0; i < kShown; ++i) slots.emplace_back(Slot.Create(Object()).Get<FiveStarMonsterSlot>());
    // Begins with one that the player has.
    const auto first = owned == BrainWasherInfos.end() ? 0 : owned - BrainWasherInfos.begin();
    // New slots have index 0, so Turn counts from there: for washer 5 it turns by 2, the left slot
    // gets 2 and the middle one 5.
    Turn(static_cast<int>(first) - kMiddle);
}

const BrainWasherInfo* FiveStarMonsterScrollBar::Chosen() const {
    if (slots.empty()) return nullptr;
    const auto& washer = BrainWasherInfos[static_cast<std::size_t>(slots[kMiddle]->SlotIndex)];
    return FiveStarMonsterNoList.contains(washer.kind->No) ? &washer : nullptr;
}

bool FiveStarMonsterScrollBar::WantsDrag(Vec2 direction) const {
    return std::abs(direction.x) > std::abs(direction.y);
}

void FiveStarMonsterScrollBar::OnDrag(const PointerEvent& pointer) {
    MoveSlot(pointer.moved.x);
}

/// The ring turns by one place as soon as it has moved by half of one.
void FiveStarMonsterScrollBar::MoveSlot(float offset) {
    shift += offset;
    // At shift -100 the rounding gives -1, so places is 1 and shift becomes 70: the right
    // neighbour is now the middle one, still drawn at 170 - 100 = 70.
    const int places = -static_cast<int>(std::round(shift / kSpace));
    shift += static_cast<float>(places) * kSpace;
    Turn(places);
}

void FiveStarMonsterScrollBar::Turn(int places) {
    const int count = static_cast<int>(BrainWasherInfos.size());
    const int first = slots.front()->SlotIndex + places;
    for (int i = 0; i < kShown; ++i) {
        const int index = Wrapped(first + i, count);
        const auto& washer = BrainWasherInfos[static_cast<std::size_t>(index)];
        FiveStarMonsterSlot& slot = *slots[static_cast<std::size_t>(i)];
        slot.SetInfo(index, washer, FiveStarMonsterNoList.contains(washer.kind->No));
        slot.SetDistance(std::abs(i - kMiddle));
        slot.Object().SetPosition({static_cast<float>(i - kMiddle) * kSpace + shift, 0});
    }
    if (places != 0) Turned.Raise();
}

void FiveStarMonsterScrollBar::SelectToMove(const FiveStarMonsterSlot& slot) {
    Glide(static_cast<int>(std::round(slot.Object().Position().x / kSpace)));
}

void FiveStarMonsterScrollBar::Glide(int places) {
    // Starts from where the slots were seen: after Glide(1) the new middle one stands at 170, then
    // slides to 0.
    shift = static_cast<float>(places) * kSpace;
    Turn(places);
    Adsorption();
}

void FiveStarMonsterScrollBar::Adsorption() {
    shift = 0;
    for (int i = 0; i < kShown; ++i)
        Tween::PositionX(slots[static_cast<std::size_t>(i)]->Object(), static_cast<float>(i - kMiddle) * kSpace,
                         kRestSeconds)
            .Ease(Ease::InOutSine);
}
