/*
 * Starts the battle clock and, at the end, reports the raid and asks for its spoils. The caller
 * passes the target and the three lists as finished texts, and they go out unchanged. The answer
 * reaches ShowResult together with the outcome.
 */
#include "modes/attack/PvPHandler.h"

#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Numbers.h"
#include "screens/stages/results/BattleRewards.h"
#include "screens/stages/results/StageResultPopup.h"
#include "stages/BossBattleProgress.h"

SCENE_COMPONENT(PvPHandler, StageResultPopup, CostTicket, Btn_BacktoMonsterInfo, Btn_BacktoBattleScene,
                Btn_GetRewardItem)

void PvPHandler::OnStart() {
    CostTicket->SetShown(true);
}

// The list of ids isn't used. Where the scene has no clock, the call does nothing.
void PvPHandler::StartBattle(const std::vector<int>&) {
    if (BossBattleProgress* clock = BossBattleProgress::Instance()) clock->IsStart = true;
}

void PvPHandler::PHP_GetPvPStageResult(const std::string& target_id, float clear_time,
                                       const std::string& monster_id_list, const std::string& hero_list,
                                       const std::string& trap_list) {
    const ServerRequest request(URLCommon::URL_GetPvPStageResult, {{"target_id", target_id},
                                                                   {"clear_time", Numbers::Text(clear_time)},
                                                                   {"monster_id_list", monster_id_list},
                                                                   {"hero_list", hero_list},
                                                                   {"trap_list", trap_list}});
    // Whether the raid was won is decided here from the time, not from the reply: anything above 0
    // is a win, exactly 0 a defeat. The time is captured by value because the spoils may come
    // after this method has returned.
    BattleRewards::AskForSpoils(*this, request, {},
                                [this, clear_time](const Grant& spoils) { ShowResult(spoils, clear_time > 0); });
}
