/*
 * Switches between the market's main menu and its two submenus, and opens one shared exchange
 * window for all trades. Each selection button builds an Exchange for its kind and hands it to
 * ExchangePopup, which takes it from there. The menus themselves hold no state beyond which of
 * them is shown.
 */
#include "screens/monsters/exchange/BlackMarketHandler.h"

#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "platform/object/Scenes.h"
#include "screens/monsters/exchange/ExchangePopup.h"

SCENE_COMPONENT(BlackMarketHandler, BlackMatketContent, ChangePieceContent, ChangeHammerContent, UpUI_Dialogue,
                ExchangePopup, Btn_ChangePiece, Btn_SelectMonsterRarity, Btn_ChangeHammer, Btn_SelectHammerRarity,
                Btn_OpenCallFiveStarMonsterPopup, Btn_OpenChangeEnemy, Btn_BackToBattleScene)

namespace {

constexpr const char* kWelcome = "BlackMarketScene/BlackMarketScene_WelcomeDialogue";

const Exchange::Kinds& Monsters() {
    return BaseDataLoadingHandler::Instance()->MonsterBaseDatas;
}

}  // namespace

void BlackMarketHandler::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_Game);
    Show(BlackMatketContent, kWelcome);
}

// Sets menu and speech together so that they can't drift apart. The menu must be one of the three
// listed, or all of them would be hidden. The dialogue is a key for the text's term, not the words
// themselves.
void BlackMarketHandler::Show(const Ref<SceneObject>& menu, const char* dialogue) {
    for (const auto& each : {BlackMatketContent, ChangePieceContent, ChangeHammerContent}) each->SetShown(each == menu);
    UpUI_Dialogue->term = dialogue;
}

void BlackMarketHandler::Btn_ChangePiece() {
    Show(ChangePieceContent, "BlackMarketScene/ChangePiece_Intro");
    // Raised after the switch, so listeners find the shard menu already shown.
    PiecesOpened.Raise();
}

void BlackMarketHandler::Btn_ChangeHammer() {
    Show(ChangeHammerContent, "BlackMarketScene/ChangeHammerIntro");
}

void BlackMarketHandler::Btn_SelectMonsterRarity(int rarity) {
    ExchangePopup->Open(Exchange::OfPieces(rarity, Monsters()));
}

void BlackMarketHandler::Btn_SelectHammerRarity(int rarity) {
    ExchangePopup->Open(Exchange::OfHammers(rarity));
}

void BlackMarketHandler::Btn_OpenCallFiveStarMonsterPopup() {
    ExchangePopup->Open(Exchange::OfFiveStarMonsters(Monsters()));
}

void BlackMarketHandler::Btn_OpenChangeEnemy() {
    ExchangePopup->Open(Exchange::OfHeroes());
}

// Goes back one level: from a submenu to the main menu with its welcome, and from the main menu
// out to the battle scene.
void BlackMarketHandler::Btn_BackToBattleScene() {
    if (BlackMatketContent->IsShown()) return Scenes::Load("BattleScene");
    Show(BlackMatketContent, kWelcome);
}
