// What the server says to the end of a raid.

#include "core/popups/Message.h"
#include "core/state/Battles.h"
#include "core/state/Values.h"
#include "flow/HubReturn.h"
#include "modes/attack/AttackOtherDruvanHandler.h"
#include "modes/attack/PvPTarget.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Numbers.h"
#include "screens/stages/results/BattleRewards.h"
#include "screens/stages/results/StageResultPopup.h"

namespace {

constexpr std::string_view kUnusableReply = "84-3";

}  // namespace

// Builds the one request behind both outcomes. Target and revenge flag are read from shared state
// at the time of the call, and trap_list goes out empty.
ServerRequest AttackOtherDruvanHandler::Result(float clear_time) const {
    return ServerRequest(URLCommon::URL_GetPvPStageResult,
                         {{"target_id", DataStorageHandler::GetPvPModeUserID()},
                          {"clear_time", Numbers::Text(clear_time)},
                          {"monster_id_list", SetPVPModeDefeatedMonstersIDListToPHPString()},
                          {"hero_list", SetDefeatedEnemiesIDListToPHPString()},
                          {"trap_list", ""},
                          {"revenge_flag", PvPTarget::IsRevenge ? "1" : "0"}});
}

// A clear time of 0 stands for a lost raid, matching the test clear_time > 0 in
// PHP_GetPVPBattleResult.
std::optional<ServerRequest> AttackOtherDruvanHandler::Defeat() const {
    return BattleRewards::WithoutResult(Result(0));
}

// The outcome on the popup follows from clear_time alone: 42.5 shows a win, 0 a defeat.
void AttackOtherDruvanHandler::PHP_GetPVPBattleResult(float clear_time) {
    ServerRequest request = Result(clear_time);
    request.Failure([] { Message::ShowUnusableReply(kUnusableReply); });
    BattleRewards::AskForSpoils(*this, request, {},
                                [this, clear_time](const Grant& spoils) { ShowResult(spoils, clear_time > 0); });
}

void AttackOtherDruvanHandler::ShowResult(const Grant& spoils, bool isWon) {
    // Kept in the member because the FadeIn callback and Btn_GetRewardItem need the grant after
    // this call has returned and the reference may be gone.
    rewards = spoils;
    // The raid is over, so the floor's video and diamond marks go.
    DataStorageHandler::ForgetOpponents();
    StageResultPopup->GoingToHub.Subscribe(*this, [] { HubReturn::isPvpUIBackBtnPressed = true; });
    StageResultPopup->FadeIn(
        isWon, [this, isWon] { StageResultPopup->SetPvPStageResult(isWon, rewards.coins, rewards.experience); });
}

void AttackOtherDruvanHandler::Btn_GetRewardItem() {
    StageResultPopup->Leave(rewards);
}
