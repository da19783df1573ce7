#pragma once

#include "core/SingletonTool.h"
#include "platform/draw/Text.h"
#include "platform/object/Event.h"

class ExchangePopup;

/// The black market: its menus and what the merchant says.
class BlackMarketHandler : public SingletonTool<BlackMarketHandler> {
public:
    // One of them is shown.
    Ref<SceneObject> BlackMatketContent;
    Ref<SceneObject> ChangePieceContent;
    Ref<SceneObject> ChangeHammerContent;
    Ref<Text> UpUI_Dialogue;
    Ref<::ExchangePopup> ExchangePopup;

    /// The player looks at shards, for who introduces them.
    Event<> PiecesOpened;

    void OnStart() override;

    void Btn_ChangePiece();
    void Btn_SelectMonsterRarity(int rarity);
    void Btn_ChangeHammer();
    void Btn_SelectHammerRarity(int rarity);
    void Btn_OpenCallFiveStarMonsterPopup();
    void Btn_OpenChangeEnemy();
    void Btn_BackToBattleScene();

private:
    void Show(const Ref<SceneObject>& menu, const char* dialogue);
};
