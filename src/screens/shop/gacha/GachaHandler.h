#pragma once

#include "core/SingletonTool.h"

class BuyTicketPopup;

/// Draws monsters: checks what can be known here, asks the server and goes to the scene that shows who comes.
class GachaHandler : public SingletonTool<GachaHandler> {
public:
    Ref<BuyTicketPopup> BuyTicket_popup;
    Ref<SceneObject> BuyBagSpacePopup;
    Ref<SceneObject> BuyDiamondPopup;
    /// Stops every touch while a draw is under way.
    Ref<SceneObject> AvoidToTouch;

    void OnStart() override;

    void Btn_OpenBuyTicketPopUp(int gacha_frequency);
    void Btn_TutorialGacha();
    void Btn_BuyBagSpace();
    void Btn_CloseBuyBagSpacePopup();
    void Btn_GoToBuyDiamond();
    void Btn_CloseGoToBuyDiamond();

    /// Otherwise it says so.
    bool HasRoomFor(int monsters);
    /// Goes to the scene that shows as many monsters as were drawn.
    void ShowMonsters();

private:
    void HTTP_GetGacha(int gachaFrequency, int gacha_type);
};
