/*
 * Draws one place of the carousel, with the avatar of an owned monster or the unknown image. A tap
 * finds the carousel among the slot's parents, so the slot has to be created below it.
 */
#include "screens/heroes/brainwash/FiveStarMonsterSlot.h"

#include <algorithm>

#include "cards/MonsterAvatar.h"
#include "heroes/BrainWasherInfo.h"
#include "screens/heroes/brainwash/FiveStarMonsterScrollBar.h"

SCENE_COMPONENT(FiveStarMonsterSlot, MonsterAvatar, UnknowMonsterImage, SelectBG, Fade, Btn_Select)

namespace {

struct Look {
    float scale, alpha;
};
/// In the middle, beside it, and further away.
constexpr Look kLooks[] = {{0.92f, 1}, {0.83f, 0.8f}, {0.79f, 0.6f}};

}  // namespace

void FiveStarMonsterSlot::SetInfo(int index, const BrainWasherInfo& washer, bool isOwned) {
    SlotIndex = index;
    MonsterAvatar->Object().SetShown(isOwned);
    UnknowMonsterImage->SetShown(!isOwned);
    if (isOwned) MonsterAvatar->SetAvatar(*washer.kind);
}

void FiveStarMonsterSlot::SetDistance(int placesFromMiddle) {
    // From two places on the look stays the same: 3 is cut to 2, giving scale 0.79 and alpha 0.6.
    const Look& look = kLooks[std::min(placesFromMiddle, 2)];
    Object().SetScale(look.scale);
    Fade->alpha = look.alpha;
    SelectBG->SetShown(placesFromMiddle == 0);
}

void FiveStarMonsterSlot::Btn_Select() {
    Object().GetInParents<FiveStarMonsterScrollBar>()->SelectToMove(*this);
}
