// What the server says to the end of a raid.

#include "core/popups/Message.h"
#include "core/state/Battles.h"
#include "flow/HubReturn.h"
#include "modes/hunt/HeadHuntingManager.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Numbers.h"
#include "screens/stages/results/BattleRewards.h"
#include "screens/stages/results/StageResultPopup.h"

namespace {

constexpr std::string_view kUnusableReply = "42-3";

}  // namespace

// Reads CurrentStage and both lists of the fallen at the moment of the call, so it has to be
// called before another stage is loaded. The normal end and Defeat share it and send the same
// fields.
ServerRequest HeadHuntingManager::Result(float clear_time) const {
    return ServerRequest(URLCommon::URL_GetHeadHuntingStageResult,
                         {{"stage_no", std::to_string(CurrentStage.StageNo)},
                          {"stage_level", std::to_string(CurrentStage.StageLevel)},
                          {"clear_time", Numbers::Text(clear_time)},
                          {"monster_id_list", SetDefeatedMonstersIDListToPHPString()},
                          {"hero_id_list", SetDefeatedEnemiesIDListToPHPString()}});
}

// Reports the raid as lost, with a clear time of 0 and whoever has fallen so far, without opening
// the result popup here.
std::optional<ServerRequest> HeadHuntingManager::Defeat() const {
    return BattleRewards::WithoutResult(Result(0));
}

void HeadHuntingManager::PHP_GetHeadHuntingStageResult(float clear_time) {
    ServerRequest request = Result(clear_time);
    request.Failure([] { Message::ShowUnusableReply(kUnusableReply); });
    // Stage and level are copied, so the victory is noted for the raid that was fought, whatever
    // CurrentStage holds when the reply arrives. A time of 83.5 counts as won, 0 as lost.
    // DefaultDifficult reads the flag when it sets the locks.
    const auto keep = [stage = CurrentStage.StageNo, level = CurrentStage.StageLevel, isWon = clear_time > 0] {
        if (isWon) DataStorageHandler::SetHasClearHeadHuntingDifficult(stage, level);
    };
    BattleRewards::AskForSpoils(*this, request, keep,
                                [this, clear_time](const Grant& spoils) { ShowResult(spoils, clear_time > 0); });
}

void HeadHuntingManager::ShowResult(const Grant& spoils, bool isWon) {
    // Kept in a member because the popup's callback and Btn_GetRewardItem need it after this call,
    // when the reference may no longer be valid.
    rewards = spoils;
    StageResultPopup->GoingToHub.Subscribe(*this, [] { HubReturn::isHuntingUIBackBtnPressed = true; });
    StageResultPopup->FadeIn(isWon, [this, isWon] {
        StageResultPopup->SetStageResult({.stageNo = CurrentStage.StageNo,
                                          .isWin = isWon,
                                          .coin = rewards.coins,
                                          .exp = rewards.experience,
                                          .stageType = StageType::TEST5,
                                          .headHuntStageType = CurrentStage.StageType});
    });
}
