/*
 * Shows small popups by index and puts up questions that name the price of a draw. Opening one of
 * the indexed popups locks all buttons in the list. Closing it unlocks them, starts the closing
 * animation and hides the popups after a delay. The questions take another path: they go through
 * Ask to the shared popup manager and touch neither the buttons nor the popup list.
 */
#include "screens/shop/gacha/MakeSurePopUp.h"

#include "core/SoundBase.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "platform/animation/Animator.h"
#include "platform/ui/Button.h"

SCENE_COMPONENT(MakeSurePopUp, button, PopUp, Btn_FirstMakeSurePopUp, Btn_SecondMakeSurePopUp, Btn_ThirdMakeSurePopUp,
                Btn_FirstClosePopUp, Btn_SecondClosePopUp, Btn_ThirdClosePopUp, Btn_CloseText, Btn_OpenOneCoinPopUp,
                Btn_OpenTenCoinPopUp, Btn_OpenOneDiamondPopUp, Btn_OpenTenDiamondPopUp, Btn_AgainOneCoinPopUp,
                Btn_AgainTenCoinPopUp, Btn_AgainOneDiamondPopUp, Btn_AgainTenDiamondPopUp)

namespace {

// Leaves the closing animation time to play before the popup is hidden.
constexpr float kCloseSeconds = 0.4f;
constexpr float kCloseTextSeconds = 0.2f;
// An index into PopUp: the popups at 0 and 1 stay as they are when the text is closed.
constexpr std::size_t kFirstText = 2;

constexpr const char* kCoins = "ノーマルリクルート";
constexpr const char* kDiamonds = "ダイヤリクルート";
constexpr const char* kAgain = "続けて召喚";

void Ask(const char* title, const char* content) {
    PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->GachaPopUp(title, content, [] {}));
}

}  // namespace

void MakeSurePopUp::OnStart() {
    // Sets a known state at the start, whatever the scene had shown or locked.
    LockButtons(false);
    HideFrom(0);
}

void MakeSurePopUp::LockButtons(bool locked) {
    for (const auto& each : button) each->interactable = !locked;
}

void MakeSurePopUp::HideFrom(std::size_t first) {
    for (std::size_t i = first; i < PopUp.size(); ++i) PopUp[i]->SetShown(false);
}

void MakeSurePopUp::Open(std::size_t index) {
    LockButtons(true);
    PopUp.at(index)->SetShown(true);
}

void MakeSurePopUp::Close(std::size_t index) {
    LockButtons(false);
    // The animator is optional; without one the popup just disappears when the delay is over.
    if (auto* animator = PopUp.at(index)->Get<Animator>()) animator->SetBool("close", true);
    After(kCloseSeconds, [this] { HideFrom(0); });
}

void MakeSurePopUp::Btn_CloseText() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    After(kCloseTextSeconds, [this] { HideFrom(kFirstText); });
}

// The amounts are fixed in these texts: ten draws are priced as nine, 27000 coins against 3000 and
// 2700 diamonds against 300.
void MakeSurePopUp::Btn_OpenOneCoinPopUp() {
    Ask(kCoins, "3000コインを消費して\n魔物を1回召喚しますか？");
}
void MakeSurePopUp::Btn_OpenTenCoinPopUp() {
    Ask(kCoins, "27000コインを消費して\n魔物を10回召喚しますか？");
}
void MakeSurePopUp::Btn_OpenOneDiamondPopUp() {
    Ask(kDiamonds, "300ダイヤを消費して\n魔物を1回召喚しますか？");
}
void MakeSurePopUp::Btn_OpenTenDiamondPopUp() {
    Ask(kDiamonds, "2700ダイヤを消費して\n魔物を10回召喚しますか？");
}
void MakeSurePopUp::Btn_AgainOneCoinPopUp() {
    Ask(kAgain, "3000コインを消費して\n魔物をもう1回召喚しますか？");
}
void MakeSurePopUp::Btn_AgainTenCoinPopUp() {
    Ask(kAgain, "27000コインを消費して\n魔物をもう10回召喚しますか？");
}
void MakeSurePopUp::Btn_AgainOneDiamondPopUp() {
    Ask(kAgain, "300ダイヤを消費して\n魔物をもう1回召喚しますか？");
}
void MakeSurePopUp::Btn_AgainTenDiamondPopUp() {
    Ask(kAgain, "2700ダイヤを消費して\n魔物をもう10回召喚しますか？");
}
