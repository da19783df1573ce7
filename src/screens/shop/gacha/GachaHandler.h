#pragma once

#include <string>

#include "core/SingletonTool.h"

class BuyTicketPopup;

/// Draws monsters: checks what can be known here, asks the server, stores who comes and goes to the scene that shows
/// them.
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
    /// Stores drawn monsters and goes to the scene that shows as many.
    void SetMonsters(const std::string& server_monster_info);

private:
    void HTTP_GetGacha(int gachaFrequency, int gacha_type);
};
