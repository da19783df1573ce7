/*
 * Shows whether a stand base is chosen, free to choose or absent from the floor, and handles the
 * taps on it. A tap goes to SummoningManager, which moves the row and chooses the stand base, and
 * then each button of the row takes its new look. Selection and arming are separate flags; the
 * sign for removal on the card needs both.
 */
#include "screens/rooms/bag/Summoning.h"

#include "core/SoundBase.h"
#include "platform/animation/Tween.h"
#include "platform/ui/Button.h"
#include "screens/rooms/bag/EditBattleMonsterSlot.h"
#include "screens/rooms/bag/SummoningManager.h"

SCENE_COMPONENT(Summoning, SummoningIndex, GrayColor, NormalColor, Select_NoSummingSprite, NoSummingSprite,
                UnSummingSprite, Btn_SelectSummoning)

namespace {

constexpr float kSelectedScale = 0.9f;
constexpr float kOtherScale = 0.85f;
constexpr float kScaleSeconds = 0.3f;

}  // namespace

void Summoning::SetIsSelect(bool selected) {
    isSelect = selected;
    // The flag is kept even for a button that can't be pressed, but its look stays that of a
    // missing stand base.
    if (!Get<Button>()->interactable) return;
    Tween::Scale(Object(), selected ? kSelectedScale : kOtherScale, kScaleSeconds);
    Get<Image>()->picture = selected ? Select_NoSummingSprite : NoSummingSprite;
    Get<Image>()->colour = selected ? NormalColor : GrayColor;
}

void Summoning::SetExisting(bool exists) {
    Get<Button>()->interactable = exists;
    Object().Find("SlotNumberText")->SetShown(exists);
    // Gives the button back the look of the selection remembered meanwhile.
    if (exists) return SetIsSelect(isSelect);
    Get<Image>()->picture = UnSummingSprite;
    Get<Image>()->colour = NormalColor;
}

void Summoning::Btn_SelectSummoning() {
    SummoningManager* row = SummoningManager::Instance();
    if (!row) return;
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    row->ClickSummoning(SummoningIndex);
    for (const auto& button : row->SummoningButtons) {
        button->SetIsSelect(button == this);
        // The tapped button keeps its own arming, or a second tap could not act.
        if (button != this) button->ClickAgain = false;
    }
}

void Summoning::IsClickAgain(const std::function<void()>& action) {
    // The exchange returns the old flag: the first call finds false and arms, the second finds
    // true and runs the action. The flag stays set until another button is tapped or the row is
    // reset.
    const bool wasArmed = std::exchange(ClickAgain, true);
    ShowArmed();
    if (wasArmed) action();
}

void Summoning::ShowArmed() {
    if (EditBattleMonsterSlot) EditBattleMonsterSlot->RemoveSign->SetShown(isSelect && ClickAgain);
}

void Summoning::SetMonsterAvatarImageColor(bool isChosen) {
    if (EditBattleMonsterSlot) EditBattleMonsterSlot->SetChosen(isChosen, isChosen ? NormalColor : GrayColor);
    ShowArmed();
}
