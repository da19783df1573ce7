#pragma once

#include <cstddef>
#include <vector>

#include "platform/object/SceneObject.h"

class Button;

/// Questions before a draw, and small popups that lock the screen's buttons while they are open. No scene has them.
class MakeSurePopUp : public Component {
public:
    std::vector<Ref<Button>> button;
    std::vector<Ref<SceneObject>> PopUp;

    void OnStart() override;

    void Btn_FirstMakeSurePopUp() { Open(0); }
    void Btn_SecondMakeSurePopUp() { Open(1); }
    void Btn_ThirdMakeSurePopUp() { Open(2); }
    void Btn_FirstClosePopUp() { Close(0); }
    void Btn_SecondClosePopUp() { Close(1); }
    void Btn_ThirdClosePopUp() { Close(2); }
    /// Hides the third and all after it.
    void Btn_CloseText();

    void Btn_OpenOneCoinPopUp();
    void Btn_OpenTenCoinPopUp();
    void Btn_OpenOneDiamondPopUp();
    void Btn_OpenTenDiamondPopUp();
    void Btn_AgainOneCoinPopUp();
    void Btn_AgainTenCoinPopUp();
    void Btn_AgainOneDiamondPopUp();
    void Btn_AgainTenDiamondPopUp();

private:
    void Open(std::size_t index);
    void Close(std::size_t index);
    void LockButtons(bool locked);
    void HideFrom(std::size_t first);
};
