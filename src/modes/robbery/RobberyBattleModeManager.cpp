/*
 * Leads a robbery from the choice of difficulty to its result. OnStart needs three downloaded
 * stages; choosing a tab copies one of them into LoadingRobberyStageInfo, which the info texts,
 * the loader and the result request then read. The start button works in two steps, first from
 * choosing to editing the floor, then from editing to the fight. Lives are checked at the first
 * step and paid at the second.
 */
#include "modes/robbery/RobberyBattleModeManager.h"

#include <algorithm>

#include "cards/EnemyAvatar.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "core/state/Battles.h"
#include "flow/HubReturn.h"
#include "flow/PlayState.h"
#include "modes/BattleStart.h"
#include "modes/LoadStageHandler.h"
#include "modes/robbery/RobberyModeRoomManager.h"
#include "platform/object/Scenes.h"
#include "rooms/LayoutUpload.h"
#include "screens/stages/choice/DifficultyTabs.h"
#include "screens/stages/results/StageResultHandler.h"
#include "screens/stages/results/StageResultPopup.h"
#include "stages/StageLabel.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(RobberyBattleModeManager, Difficults, ClockText, TitleText, DifficultText, RecommendMonsterLevelText,
                Enemy_InfoContent, EnemyIcon, Btn_BacktoChooseDifficult, Btn_BacktoBattleScene)

namespace {

constexpr std::size_t kDifficulties = 3;
constexpr float kSecondsAfterLastHero = 2;
/// By difficulty.
constexpr std::string_view kMonsterLevels[] = {"10~20", "30~40", "50~60"};

}  // namespace

GameState RobberyBattleModeManager::BattleState() const {
    // The same state that StartRobbery sets just before BeginFight.
    return GameState::RobberyBattleMode_Battle;
}

void RobberyBattleModeManager::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_HeadhuntAndRobbery);
    Loading_RobberyStageList = GetLoadingRobberyStageListInfo();
    // Each difficulty is an index into this list, so a shorter one sends the player back before a
    // tab can ask for a missing stage.
    if (Loading_RobberyStageList.size() < kDifficulties) return Btn_BacktoBattleScene();
    // Subscribed before DefaultDifficult, because its Select is what brings in the first stage.
    Difficults->Chosen.Subscribe(*this, &RobberyBattleModeManager::LoadStageInfo);
    DefaultDifficult();
}

/// Who has everything open begins with the first difficulty and chooses for itself.
void RobberyBattleModeManager::DefaultDifficult() {
    const StageType kind = Loading_RobberyStageList.front().StageType;
    // The enum counts from 0 and the stored records from 1: difficulty value 2 is kept under
    // number 3.
    const auto number = [](DifficultState difficulty) { return static_cast<int>(difficulty) + 1; };
    const DifficultState hardest = Difficults->SetLocks(
        {.hasCleared = [=](DifficultState each) { return GetHasClearRobberyDifficult(kind, number(each)); },
         .hasUnlocked = [=](DifficultState each) { return GetHasUnlockRobberyDifficult(kind, number(each)); },
         .setUnlocked = [=](DifficultState each) { SetHasUnlockRobberyDifficult(kind, number(each)); }});
    Difficults->Select(hardest == DifficultState::Extreme ? DifficultState::Normal : hardest);
}

void RobberyBattleModeManager::LoadStageInfo(DifficultState difficulty) {
    ChoosingDifficultState = difficulty;
    // A copy, also put into the shared store on the next line, so both change together with each
    // choice.
    LoadingRobberyStageInfo = Loading_RobberyStageList.at(static_cast<std::size_t>(difficulty));
    SetLoadingRobberyStageInfo(LoadingRobberyStageInfo);
    SetStageInfoImages();
    SetInofoText();
}

void RobberyBattleModeManager::SetStageInfoImages() {
    // This runs again at each choice, so the icons of the previous difficulty must go first.
    Enemy_InfoContent->DestroyChildren();
    std::vector<int> shown;
    for (const SpawnEnemyInfo& entry : LoadingRobberyStageInfo.SpawnEnemyInfos) {
        // One icon for each EnemyNo, in order of first appearance: entries 4, 4, 7 give two icons.
        if (std::ranges::find(shown, entry.EnemyNo) != shown.end()) continue;
        shown.push_back(entry.EnemyNo);
        const auto kind = BaseDataLoadingHandler::Instance()->GetEnemyBaseData(entry.EnemyNo);
        EnemyIcon.Create(*Enemy_InfoContent).GetBelow<EnemyAvatar>()->SetAvatar(*kind);
    }
}

void RobberyBattleModeManager::SetInofoText() {
    TitleText->term = std::string(StageTitleTerm(LoadingRobberyStageInfo.StageType));
    DifficultText->text =
        Terms::Fill("Robbery/Robbery_Info_DifficultText", "xx", DifficultyStars(ChoosingDifficultState));
    // The difficulty is the index here, so value 1 reads "30~40"; the table needs one entry for
    // each difficulty.
    RecommendMonsterLevelText->text = Terms::Fill("Robbery/Robbery_Info_RecommondMonsterLevel", "xx",
                                                  kMonsterLevels[static_cast<std::size_t>(ChoosingDifficultState)]);
}

void RobberyBattleModeManager::Btn_BacktoChooseDifficult() {
    // Back in this state, the next start press checks the lives again and reopens the editing.
    PlayState::Instance()->SetState(GameState::RobberyBattleMode_StageLoading);
}

void RobberyBattleModeManager::Btn_BacktoBattleScene() {
    HubReturn::isRobberyUIBackBtnPressed = true;
    Scenes::Load("BattleScene");
}

void RobberyBattleModeManager::OnStartPressed(GameState state) {
    // While editing, a press means battle; while choosing, it leads to editing if the lives allow
    // it. In other states it does nothing.
    if (state == GameState::RobberyBattleMode_Edit) return SetRobberyModeEditToBattle();
    if (state != GameState::RobberyBattleMode_StageLoading) return;
    LifeCalculateHandler* life = LifeCalculateHandler::Instance();
    if (life && life->RefuseBattle()) return;
    PlayState::Instance()->SetState(GameState::RobberyBattleMode_Edit);
}

void RobberyBattleModeManager::SetRobberyModeEditToBattle() {
    const RobberyModeRoomManager* floors = RobberyModeRoomManager::Instance();
    // Comes before the payment, so a floor without monsters costs no lives.
    if (!floors || BattleStart::RefuseWithoutMonsters(*floors, "StageMode/StageMode_Robbery")) return;
    LifeCalculateHandler* life = LifeCalculateHandler::Instance();
    // With a life handler the fight starts from its callback; without one it starts at once and
    // costs nothing.
    life ? life->PayForBattle(*this, [this] { StartRobbery(); }) : StartRobbery();
}

void RobberyBattleModeManager::LoadStage() {
    if (LoadStageHandler* loader = LoadStageHandler::Instance()) loader->LoadStage(LoadingRobberyStageInfo);
    // The time limit and the waves come from the chosen stage, so a difficulty must have been
    // loaded before this.
    BeginStage(LoadingRobberyStageInfo.TimeLimit, LoadingRobberyStageInfo.SpawnEnemyInfos, kSecondsAfterLastHero);
}

void RobberyBattleModeManager::StartRobbery() {
    RoomPathingHelper::SetCurrentModeRoomCharacterStandBasePosition();
    SoundBase::PlaySound(SoundBase::BossBattleStartDoorChainSound);
    PlayState::Instance()->SetState(GameState::RobberyBattleMode_Battle);
    BeginFight();
}

void RobberyBattleModeManager::DetermineWinLose() {
    const Stage& stage = LoadingRobberyStageInfo;
    StageResultHandler* results = StageResultHandler::Instance();
    if (!results) return;
    // Set when the player leaves the result popup for the hub, the same flag that the back button
    // sets.
    results->StageResultPopup->GoingToHub.Subscribe(*this, [] { HubReturn::isRobberyUIBackBtnPressed = true; });
    // A win reports the seconds left and a loss 0: with 18 of 60 seconds left, a win sends 18.
    results->PHP_GetStageResult(stage.StageType, stage.StageNo, IsWin ? timeLeft : 0, DefeatedEnemiesIDList,
                                GetUsedTrapListInfo());
}

std::optional<ServerRequest> RobberyBattleModeManager::Defeat() const {
    return StageResultHandler::Defeat(LoadingRobberyStageInfo, DefeatedEnemiesIDList, GetUsedTrapListInfo());
}

std::string RobberyBattleModeManager::TimeText() const {
    // Turns the countdown into time used: a limit of 60 with 18 left gives 42.
    return FormatTime(static_cast<float>(LoadingRobberyStageInfo.TimeLimit) - timeLeft);
}
