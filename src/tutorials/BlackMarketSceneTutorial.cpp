/*
 * Explains the black market whenever its pieces are opened, until the words have been read once.
 */
#include "tutorials/BlackMarketSceneTutorial.h"

#include "core/state/Values.h"
#include "screens/monsters/exchange/BlackMarketHandler.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(BlackMarketSceneTutorial, Btn_ShowBlackMarketIntro)

void BlackMarketSceneTutorial::OnStart() {
    BlackMarketHandler::Instance()->PiecesOpened.Subscribe(*this, [this] {
        if (!DataStorageHandler::GetHasBlackMarketTurtorialOver()) Run(Guide_BlackMarket());
    });
}

Routine BlackMarketSceneTutorial::Guide_BlackMarket() {
    co_await Guide::Say("Tutorial/BlackMarket", "ui/shard");
    // Set only after the words are closed, so an interrupted lesson returns; a replay from the
    // button sets it too.
    DataStorageHandler::SetHasBlackMarketTurtorialOver();
}

void BlackMarketSceneTutorial::Btn_ShowBlackMarketIntro() {
    Run(Guide_BlackMarket());
}
