// What the server says to the end of a raid.

#include "core/DataStorageHandler.h"
#include "flow/GameSceneButtonsController.h"
#include "flow/hub/HubReturn.h"
#include "flow/popups/Message.h"
#include "heroes/HeadHuntingManager.h"
#include "missions/items/TakeRewards.h"
#include "net/ServerRequest.h"
#include "platform/text/Numbers.h"
#include "stages/results/BattleRewards.h"
#include "stages/results/StageResultPopup.h"

namespace {

constexpr std::string_view kUnusableReply = "42-3";
constexpr float kSecondsUntilResult = 1.5f;

}  // namespace

/// The battlefield is seen for a moment before the result covers it.
void HeadHuntingManager::PHP_GetHeadHuntingStageResult(float clear_time) {
    // Built at once though sent later, so it carries the stage and the defeated fighters as they
    // are when the battle ends.
    ServerRequest request(URLCommon::URL_GetHeadHuntingStageResult,
                          {{"stage_no", std::to_string(CurrentStage.StageNo)},
                           {"stage_level", std::to_string(CurrentStage.StageLevel)},
                           {"clear_time", Numbers::Text(clear_time)},
                           {"monster_id_list", SetDefeatedMonstersIDListToPHPString()},
                           {"hero_id_list", SetDefeatedEnemiesIDListToPHPString()}});
    request
        .Success([this, clear_time](const ServerReply& reply) { SetHeadHuntingStageServerResult(reply, clear_time); })
        .Failure([] { Message::ShowUnusableReply(kUnusableReply); });
    // Whoever left before the server knows would lose the spoils.
    if (auto* buttons = GameSceneButtonsController::Instance()) buttons->DisableAllButtons();
    // The callback owns a copy of the request, since the local one is gone when the time is up;
    // mutable allows a call of Send that changes the copy.
    After(kSecondsUntilResult, [this, request]() mutable { request.Send(*this); });
}

// Books the spoils first and shows them afterwards. The victory is judged by the clear time handed
// over at the end of the battle, not by the reply.
void HeadHuntingManager::SetHeadHuntingStageServerResult(const ServerReply& reply, float clear_time) {
    {
        // Lives only to the closing brace, so the transaction is over before the popup is touched.
        const Store::Transaction together(Store::Player());
        rewards = BattleRewards::Take(reply);
        // Must follow the line above, which replaces the whole of rewards and would wipe out the
        // monsters.
        rewards.monsters = TakeRewards::Monsters(reply[9]);
        TakeRewards::Heroes(reply[10]);
    }
    // A clear time of 0 or less means defeat.
    const bool isWon = clear_time > 0;
    StageResultPopup->Leaving.Subscribe(*this, [] { HubReturn::isHuntingUIBackBtnPressed = true; });
    // The callback copies isWon but reads rewards and CurrentStage through this when it runs, so
    // both must stay unchanged until then.
    StageResultPopup->FadeIn(isWon, [this, isWon] {
        StageResultPopup->SetStageResult({.stageNo = CurrentStage.StageNo,
                                          .isWin = isWon,
                                          .coin = rewards.coins,
                                          .exp = rewards.experience,
                                          .stageType = StageType::TEST5,
                                          .headHuntStageType = CurrentStage.StageType});
    });
}
