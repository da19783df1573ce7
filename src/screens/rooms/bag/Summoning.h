#pragma once

#include <functional>

#include "platform/draw/Image.h"
#include "platform/object/SceneObject.h"

class EditBattleMonsterSlot;

/// The button of one stand base, with the card of who stands there.
class Summoning : public Component {
public:
    /// None while nobody stands there.
    Ref<::EditBattleMonsterSlot> EditBattleMonsterSlot;
    int SummoningIndex = 0;  ///< from 0
    Colour GrayColor{0.62f, 0.6f, 0.7f, 1};
    Colour NormalColor;
    /// The next IsClickAgain acts.
    bool ClickAgain = false;

    Picture Select_NoSummingSprite;
    Picture NoSummingSprite;
    Picture UnSummingSprite;  ///< the floor has no such stand base

    bool IsSelect() const { return isSelect; }
    void SetIsSelect(bool selected);
    /// A floor has two to five of them.
    void SetExisting(bool exists);

    /// Chooses this stand base; the others are no longer chosen nor armed.
    void Btn_SelectSummoning();
    /// What can't be undone takes two taps: the first one only arms.
    void IsClickAgain(const std::function<void()>& action);
    void SetMonsterAvatarImageColor(bool isChosen);

private:
    /// The next tap on the monster takes it off.
    void ShowArmed();

    bool isSelect = false;
};
