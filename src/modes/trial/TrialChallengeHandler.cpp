/*
 * Runs the trial, a timed fight whose score is the damage done to the heroes. A start press checks
 * monsters and lives, uploads the room and announces the attempt; after the server accepts it, the
 * lives are paid and BeginTrial starts the fight. During the fight each hero's health changes add
 * to TotalDamage. At the end DetermineWinLose sends the result, and the popup appears once the
 * server has taken it.
 */
#include "modes/trial/TrialChallengeHandler.h"

#include <algorithm>

#include "cards/EnemyAvatar.h"
#include "combat/CharacterCore.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "core/state/Battles.h"
#include "core/state/Items.h"
#include "core/state/Rooms.h"
#include "core/state/Values.h"
#include "flow/HubReturn.h"
#include "flow/PlayState.h"
#include "modes/BattleStart.h"
#include "modes/LoadStageHandler.h"
#include "modes/trial/TrialModeRoomManager.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/Scenes.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/text/Thousands.h"
#include "protocol/WWWFormHelper.h"
#include "rooms/RoomLayout.h"
#include "screens/rooms/bag/FloatingBagManager.h"
#include "screens/stages/results/StageResultPopup.h"
#include "stages/BossBattleProgress.h"
#include "stages/DifficultState.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(TrialChallengeHandler, BossAvater, ClockText, DamageText, StageResultPopup, Btn_BackToBattleScene)

namespace {

constexpr std::string_view kRefusedAttempt = "91-3", kUnusableReply = "92-3";
constexpr float kSecondsAfterLastHero = 3;

/// The kinds on the ruler's stand bases: "-1,7,-1,-1,9".
std::string GetMonsterIDList() {
    // An entry without an occupant still adds the MonsterNo of a default Occupant, so each place
    // in the list keeps matching its stand base.
    std::vector<int> kinds;
    const std::string layout = GetTrialModeRoomMonsterInfo(0);
    for (const auto entry : Split(std::string_view(layout), ";"))
        kinds.push_back(RoomLayout::ReadOccupant(entry).value_or(RoomLayout::Occupant()).MonsterNo);
    return Numbers::List(kinds);
}

std::string TreasureIDList() {
    // The room's two treasure entries, the one for true first, joined by a comma.
    return fmt::format("{},{}", GetRoomTreasureInfo(0, true), GetRoomTreasureInfo(0, false));
}

}  // namespace

GameState TrialChallengeHandler::BattleState() const {
    return GameState::Trial_Battle;
}

void TrialChallengeHandler::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_HeadhuntAndRobbery);
    TrialStageInfo = GetLoadingTrialStageInfo();
    // The rest of the scene reads through TrialStageInfo, so without a stage the player goes
    // straight back.
    if (!TrialStageInfo) return Btn_BackToBattleScene();
    // Filled before the fight, so TimeText gives the full limit from the start.
    timeLeft = static_cast<float>(TrialStageInfo->TimeLimit);
    BossAvater->SetAvatar(*BaseDataLoadingHandler::Instance()->GetEnemyBaseData(TrialStageInfo->BossID));
}

void TrialChallengeHandler::Btn_BackToBattleScene() {
    HubReturn::isTrialUIBackBtnPressed = true;
    Scenes::Load("BattleScene");
}

void TrialChallengeHandler::OnStartPressed(GameState state) {
    const TrialModeRoomManager* floors = TrialModeRoomManager::Instance();
    if (state != GameState::Trial_Edit || !floors) return;
    // The cheap refusals come first; the room is uploaded when monsters and lives allow a battle,
    // and the attempt is announced from the upload's callback.
    if (BattleStart::RefuseWithoutMonsters(*floors, "StageMode/StageMode_MainBattle")) return;
    if (LifeCalculateHandler::Instance()->RefuseBattle()) return;
    FloatingBagManager::Instance()->UploadRoomInfo([this] { SetOrdealStage(); });
}

void TrialChallengeHandler::BeginTrial() {
    SoundBase::PlaySound(SoundBase::BossBattleStartDoorChainSound);
    // The state matches BattleState and is set before the clock and the fight start.
    PlayState::Instance()->SetState(GameState::Trial_Battle);
    if (BossBattleProgress* clock = BossBattleProgress::Instance()) clock->IsStart = true;
    BeginFight();
}

void TrialChallengeHandler::LoadStage() {
    if (!TrialStageInfo) return;
    if (LoadStageHandler* loader = LoadStageHandler::Instance()) loader->LoadStage(*TrialStageInfo);
    // The stage's own limit and waves are used, with 3 seconds after the last hero.
    BeginStage(TrialStageInfo->TimeLimit, TrialStageInfo->SpawnEnemyInfos, kSecondsAfterLastHero);
}

/// Announces the attempt. When the server has counted it, it costs its lives and begins; one that it refuses, since the
/// day has changed, would be fought for nothing.
void TrialChallengeHandler::SetOrdealStage() {
    const int day = static_cast<int>(TrialStageInfo->StageType);
    const std::string number = std::to_string(TrialStageInfo->StageNo);
    // The form carries the day as a number, while the hash is made over its name and the stage
    // number, in that order.
    ServerRequest(URLCommon::URL_SetOrdealStage, {{"stage_type", std::to_string(day)}, {"stage_number", number}})
        .HashOver({TrialStageTypeName(day), number})
        .Once()
        .HoldsScreen()
        .Keep([](const ServerReply& reply) {
            // The fourth field of the reply is the new attempt count. An empty reply leaves the
            // stored count as it was, and a shorter one makes at(3) throw.
            if (!reply.Only().empty()) SetTrialChallengeCount(Numbers::IntOr(Split(reply.Only(), ",").at(3)));
            SetTodayHasCallSetTrialStagePHP(true);
        })
        .Success([this](const ServerReply&) {
            // Lives are paid after the server has accepted the attempt, and the fight waits for
            // the payment's callback.
            LifeCalculateHandler::Instance()->PayForBattle(*this, [this] { BeginTrial(); });
        })
        .Failure([] {
            Message::ShowUnusableReply(kRefusedAttempt);
            LifeCalculateHandler::Instance()->PHP_UpdateLifeInfo(0, 0);  // there may be fewer than this device knows
        })
        .Send(*this);
}

/// Every loss of health is damage done, whatever caused it.
void TrialChallengeHandler::OnHeroJoined(CharacterCore& hero) {
    // Each hero's subscription holds its own last known health in the lambda, hence the mutable.
    // With health going 100, 70, 85, 60 it adds 30, 0 and 25, so 55 in total.
    hero.baseAbility.HealthPointChanged.Subscribe(
        *this, [this, before = hero.baseAbility.Healthpoint()](const HealthPointChangedEventArgs& now) mutable {
            if (IsDecided()) return;  // the server has been told
            // A rise in health gives a negative difference, which counts as 0 instead of lowering
            // the total.
            TotalDamage += std::max(before - now.HealthPoint, 0.0f);
            // Also follows healing, so health that was restored counts again when it is lost.
            before = now.HealthPoint;
            // The display drops the fraction, but TotalDamage keeps it for the result.
            if (DamageText) DamageText->text = WithThousands(static_cast<int>(TotalDamage));
        });
}

ServerRequest TrialChallengeHandler::Result(float clear_time) const {
    // Built in one place for Defeat and DetermineWinLose, so both send the same fields. A clear
    // time of exactly 0 goes out as an empty text.
    return ServerRequest(
               URLCommon::URL_SetOrdealResult,
               {{"stage_type", std::to_string(static_cast<int>(TrialStageInfo->StageType))},
                {"stage_number", std::to_string(TrialStageInfo->StageNo)},
                {"clear_time", clear_time == 0 ? "" : Numbers::Text(clear_time)},
                {"hero_detail_id_list", WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(DefeatedEnemiesIDList)},
                {"total_damage", Numbers::Text(TotalDamage)},
                {"monster_id_list", GetMonsterIDList()},
                {"treasure_id_list", TreasureIDList()}})
        .Lasting();
}

std::optional<ServerRequest> TrialChallengeHandler::Defeat() const {
    // Uses the full time limit as its clear time, just as DetermineWinLose does for a loss.
    return Result(static_cast<float>(TrialStageInfo->TimeLimit));
}

void TrialChallengeHandler::DetermineWinLose() {
    // With a limit of 90 and 20 seconds left, a win sends 20 and a loss 90.
    const float clear_time = IsWin ? timeLeft : static_cast<float>(TrialStageInfo->TimeLimit);
    // Stopped before the request goes out, so the clock does not run on while the reply is
    // awaited.
    if (BossBattleProgress* clock = BossBattleProgress::Instance()) clock->IsStart = false;
    // The same clear time is sent and later shown, because the callback captures this value rather
    // than reading timeLeft again.
    Result(clear_time)
        .Success([this, clear_time](const ServerReply&) { ShowResult(clear_time); })
        .Failure([] { Message::ShowUnusableReply(kUnusableReply); })
        .Send(*this);
}

/// A defeat counts as well: the damage is what matters.
void TrialChallengeHandler::ShowResult(float clear_time) {
    // Subscribed before the popup fades in, so leaving it for the hub sets the same flag as the
    // back button.
    StageResultPopup->GoingToHub.Subscribe(*this, [] { HubReturn::isTrialUIBackBtnPressed = true; });
    StageResultPopup->FadeIn(
        true, [this, clear_time] { StageResultPopup->SetTrialStageResult(clear_time > 0, TotalDamage); });
}

std::string TrialChallengeHandler::TimeText() const {
    // The time still left, not the time used.
    return FormatTime(timeLeft);
}

std::string TrialChallengeHandler::DifficultyText() const {
    // StageNo counts from 1 and DifficultState from 0, so stage 3 gives the stars of value 2.
    // Without a stage the text is empty.
    return TrialStageInfo ? std::string(DifficultyStars(static_cast<DifficultState>(TrialStageInfo->StageNo - 1))) : "";
}
