/*
 * Sends the outcome of a stage to the server once, stores what the reply brings and hands it to
 * the result popup. Two flags guide repeated calls: until the reply is there their actions are
 * queued, afterwards they run at once. A won stage is recorded before its spoils are taken, and
 * the spoils stay in `rewards` for the popup's numbers and for the button that collects them.
 */
#include "screens/stages/results/StageResultHandler.h"

#include "core/popups/Message.h"
#include "core/records/Amounts.h"
#include "core/state/Items.h"
#include "flow/Errand.h"
#include "flow/SceneGate.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Numbers.h"
#include "protocol/WWWFormHelper.h"
#include "protocol/replies/Battles.h"
#include "rewards/TakeRewards.h"
#include "screens/stages/results/BattleRewards.h"
#include "screens/stages/results/StageResultPopup.h"
#include "stages/StageProgress.h"

SCENE_COMPONENT(StageResultHandler, StageResultPopup, Btn_GetRewardItem, Btn_GoToImproveTalent, Btn_GoToImproveMonster,
                Btn_GoToGacha)

namespace {

constexpr std::string_view kUnusableReply = "35-3";

// Each quantity is a total that replaces the stored one, so it must not be added to it.
void SetTrapInfo(std::string_view totals) {
    for (const auto& [trap, quantity] : ReadAmounts(totals)) DataStorageHandler::SetItemValue(trap, quantity);
}

ServerRequest Result(StageType type, int number, const std::string& clearTime, const std::vector<int>& fallen,
                     const std::string& traps) {
    return ServerRequest(URLCommon::URL_GetStageResult,
                         {{"stage_type", std::to_string(static_cast<int>(type))},
                          {"stage_no", std::to_string(number)},
                          {"clear_time", clearTime},
                          {"hero_list", WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(fallen)},
                          {"trap_list", traps}})
        .Lasting();
}

Grant TakeSpoils(const ServerReply& reply) {
    Grant spoils = BattleRewards::Take(reply);
    SetTrapInfo(reply[StageSpoils::Traps]);
    TakeRewards::Monsters(reply[StageSpoils::Monsters]);
    return spoils;
}

}  // namespace

// Only prepares the request: the caller has to send it. The empty clear time marks the defeat, and
// the reply is stored without opening a popup.
ServerRequest StageResultHandler::Defeat(const Stage& stage, const std::vector<int>& defeated_enemies_id_list,
                                         const std::string& trap_list) {
    return Result(stage.StageType, stage.StageNo, "", defeated_enemies_id_list, trap_list).Keep(TakeSpoils);
}

void StageResultHandler::PHP_GetStageResult(StageType stageType, int stage_no, float clear_time,
                                            const std::vector<int>& defeated_enemies_id_list,
                                            const std::string& trap_list, std::function<void()> action) {
    // Queued before the flags are checked, so that the action of a repeated call isn't lost.
    if (action) actions.push_back(std::move(action));
    if (isAnswered) return RunActions();
    if (isSubmitted) return;
    isSubmitted = true;

    // The clear time alone decides the outcome: 42.5 is a victory, while 0 is a defeat and is sent
    // as an empty text.
    const Battle battle{stageType, stage_no, clear_time > 0};
    Result(stageType, stage_no, battle.isWon ? Numbers::Text(clear_time) : "", defeated_enemies_id_list, trap_list)
        .Keep(
            [battle](const ServerReply& reply) {
                if (battle.isWon) StoreVictory(battle.type, battle.number);
                return TakeSpoils(reply);
            },
            [this, battle](const Grant& spoils, const ServerReply&) {
                rewards = spoils;
                // Set before the actions run, so that one which calls PHP_GetStageResult again
                // gets its own action run directly.
                isAnswered = true;
                if (StageResultPopup) ShowResult(battle);
                RunActions();
            })
        .Failure([] { Message::ShowUnusableReply(kUnusableReply); })
        .Send(*this);
}

void StageResultHandler::ShowResult(const Battle& battle) {
    // The popup is filled only after the fade, from the `rewards` stored by then.
    StageResultPopup->FadeIn(battle.isWon, [this, battle] {
        StageResultPopup->SetStageResult({.stageNo = battle.number,
                                          .isWin = battle.isWon,
                                          .coin = rewards.coins,
                                          .exp = rewards.experience,
                                          .stageType = battle.type});
    });
}

void StageResultHandler::RunActions() {
    // The list is emptied first, so each action runs once and may queue others without disturbing
    // this loop.
    for (const auto& action : std::exchange(actions, {})) action();
}

void StageResultHandler::Btn_GetRewardItem() {
    StageResultPopup->Leave(rewards);
}

void StageResultHandler::Btn_GoToImproveTalent() {
    Errand::Go("BattleScene", "Robbery");
}

void StageResultHandler::Btn_GoToImproveMonster() {
    SceneGate::GoTo("MonsterInfoScene");
}

void StageResultHandler::Btn_GoToGacha() {
    SceneGate::GoTo("GachaScene_New");
}
