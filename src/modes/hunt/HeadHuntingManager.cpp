/*
 * Runs a raid from the choice of difficulty to its end. OnStart takes the stored stages and
 * subscribes LoadStageInfo, which sets CurrentStage, the panel and the floors. A press on start
 * leads to editing and then, once a ticket is spent, to GoToHuntingBattle, which starts the clock
 * and sends in the heroes row by row. While the battle state lasts, OnFrame looks for a winner,
 * updates the counts and advances HeadHuntingTime; End stops the clock and asks the server for the
 * result. Here "enemies" are the player's heroes and "monsters" the defenders.
 */
#include "modes/hunt/HeadHuntingManager.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "core/state/Battles.h"
#include "core/state/Items.h"
#include "core/state/Values.h"
#include "flow/HubReturn.h"
#include "flow/PlayState.h"
#include "heroes/TeamTemplates.h"
#include "modes/RaidViolence.h"
#include "modes/hunt/DropRatePanel.h"
#include "modes/hunt/HeadHuntingRoomManager.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"
#include "protocol/ItemNumbers.h"
#include "protocol/WWWFormHelper.h"
#include "rooms/InstantiateEnemy.h"
#include "rooms/Room.h"
#include "screens/heroes/EnemyBagManager.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"
#include "screens/stages/choice/DifficultyTabs.h"
#include "screens/stages/results/StageResultPopup.h"
#include "stages/BossBattleProgress.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(HeadHuntingManager, HuntingUI, Difficults, HeadHuntingInfo, RecommendMonsterLevel, EnemyLevel,
                StageName, HeroesLeft, MonstersLeft, StageResultPopup, Btn_BacktoChooseDifficult, Btn_BacktoBattleScene,
                Btn_GetRewardItem)

namespace {

// The stored list needs an entry for each difficulty, because LoadStageInfo uses the difficulty as
// an index into it.
constexpr std::size_t kDifficulties = 3;
constexpr float kSecondsBetweenRows = 1.5f;
// With three rows the last one sets out after 2 * 1.5 = 3 seconds, well within this time.
constexpr float kSecondsUntilAllAreIn = 6;
/// Who reaches less far can't strike from the next square.
constexpr float kShortestReach = 1.05f;

// The stored flags count from 1: the difficulty with value 0 is level 1, the one with value 2 is
// level 3.
int Level(DifficultState difficulty) {
    return static_cast<int>(difficulty) + 1;
}

/// Also those whom the defenders have called: they stand there, though nobody has to beat them.
std::size_t CountMonsters() {
    std::size_t monsters = 0;
    for (const Ref<Room>& room : HeadHuntingRoomManager::Instance()->Rooms())
        monsters += room->Characters(CharacterGroup::DRUVAN).size();
    return monsters;
}

}  // namespace

// Null when nothing is current or when the current object belongs to another mode, so callers have
// to check.
HeadHuntingManager* HeadHuntingManager::Instance() {
    return dynamic_cast<HeadHuntingManager*>(Current());
}

void HeadHuntingManager::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_HeadhuntAndRobbery);
    Loading_HeadHuntingStageList = GetLoadingHeadHuntingStageListInfo();
    // Has to precede DefaultDifficult and LoadStageInfo, which read the list by front() and at()
    // and rely on its length.
    if (Loading_HeadHuntingStageList.size() < kDifficulties) return Btn_BacktoBattleScene();
    HubReturn::isHuntingUIBackBtnPressed = false;
    EnemyLevel->text = Terms::Fill("HeroTeam/YourLevel", "xx", std::to_string(GetDruvanLevel()));
    // Subscribed before DefaultDifficult, so that the first selection already reaches
    // LoadStageInfo and fills the screen.
    Difficults->Chosen.Subscribe(*this, &HeadHuntingManager::LoadStageInfo);
    DefaultDifficult();
}

void HeadHuntingManager::DefaultDifficult() {
    // The first entry's number serves for all the difficulties; only the level tells their flags
    // apart. The lambdas below copy it, so they don't depend on this local.
    const int stage = Loading_HeadHuntingStageList.front().StageNo;
    Difficults->Select(Difficults->SetLocks(
        {.hasCleared = [=](DifficultState each) { return GetHasClearHeadHuntingDifficult(stage, Level(each)); },
         .hasUnlocked = [=](DifficultState each) { return GetHasUnlockHeadHuntingDifficult(stage, Level(each)); },
         .setUnlocked = [=](DifficultState each) { SetHasUnlockHeadHuntingDifficult(stage, Level(each)); }}));
}

void HeadHuntingManager::LoadStageInfo(DifficultState difficulty) {
    ChoosingDifficultState = difficulty;
    CurrentStage = Loading_HeadHuntingStageList.at(static_cast<std::size_t>(difficulty));
    SetLoadingHeadHuntingStageInfo(CurrentStage);
    HeadHuntingInfo->SetMonsterShardDropRate(CurrentStage);
    RecommendMonsterLevel->text = Terms::Fill("HeadHuntScene/HeadHunt_ChooseDifficult_RecommondLevel", "xx",
                                              std::to_string(CurrentStage.RecommendMonsterLevel));
    // Boss is read from the panel, so this belongs after the panel has been given the new stage.
    StageName->text = HeadHuntingInfo->Boss->Name;
    // Otherwise monsters noted for the stage loaded before would be reported with this one. The
    // roster's own lists are emptied by SetHeadHuntingSceneRoomsInfo below.
    HeadHuntingModeDefeatedMonsterInfoList.clear();
    if (HeadHuntingRoomManager* floors = HeadHuntingRoomManager::Instance())
        floors->SetHeadHuntingSceneRoomsInfo(CurrentStage);
    // Room 0 is the topmost floor. GoToHuntingBattle later moves the view to the last one, where
    // the heroes come in.
    if (CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance()) finger->ShowRoom(0);
}

void HeadHuntingManager::Btn_BacktoChooseDifficult() {
    if (EnemyBagManager* team = EnemyBagManager::Instance()) team->ShowRows();
    PlayState::Instance()->SetState(GameState::HeadHunting_StageLoading);
}

void HeadHuntingManager::Btn_BacktoBattleScene() {
    // Raised before the scene changes, so that it is already set when the hub opens; OnStart
    // lowers it again.
    HubReturn::isHuntingUIBackBtnPressed = true;
    Scenes::Load("BattleScene");
}

void HeadHuntingManager::GoToEdit() {
    IsCalculatingHeadHuntingTime = false;
}

void HeadHuntingManager::OnTeamView(TeamView view) {
    // The order must match that of TeamView, whose value is the index.
    constexpr GameState states[] = {GameState::HeadHunting_Edit, GameState::HeadHunting_EnemyBag,
                                    GameState::HeadHunting_EnemyTeamTemplate};
    PlayState* game = PlayState::Instance();
    const GameState next = states[static_cast<std::size_t>(view)];
    // While a difficulty is being chosen, a change of view must not push the game into editing. A
    // state that already holds isn't set again.
    if (game && game->State() != GameState::HeadHunting_StageLoading && game->State() != next) game->SetState(next);
}

std::string HeadHuntingManager::StoredTeam() const {
    // The key is the stage number without the level, so difficulties with the same number share
    // one team.
    return GetHeadHuntingEnemyTeam(CurrentStage.StageNo);
}

void HeadHuntingManager::StoreTeam(std::span<const int> team) {
    SetHeadHuntingEnemyTeam(CurrentStage.StageNo, team);
}

TeamTemplates::Choice HeadHuntingManager::RecommendedTeam(const TeamTemplates::Heroes& heroes) const {
    const auto styleOf = [](int monster) {
        return BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monster)->CharacterType;
    };
    std::vector<CharacterType> smallMonsters;
    // One style for each icon, so a style shared by several kinds appears several times. The
    // boss's style is passed on its own below.
    for (const auto& icon : CurrentStage.SpawnHeadHuntingMonsterIcons) smallMonsters.push_back(styleOf(icon.MonsterID));
    return TeamTemplates::AgainstStage(smallMonsters, HeadHuntingInfo->Boss->CharacterType, heroes);
}

void HeadHuntingManager::OnStartPressed(GameState state) {
    PlayState* game = PlayState::Instance();
    switch (state) {
        case GameState::HeadHunting_StageLoading:
            return game->SetState(GameState::HeadHunting_Edit);
        case GameState::HeadHunting_EnemyTeamTemplate:
        case GameState::HeadHunting_EnemyBag:
            return Message::Show(Terms::Find("Popup/CannotStartHeadHunt"));
        case GameState::HeadHunting_Edit:
            return SetHeadHuntingModeEditToBattle();
        // Presses in other states, the battle included, do nothing, so a press during the fight
        // can't spend another ticket.
        default:
            return;
    }
}

void HeadHuntingManager::SetHeadHuntingModeEditToBattle() {
    const EnemyBagManager* team = EnemyBagManager::Instance();
    if (!team) return;
    // An empty team and a missing ticket are turned down here, before the server is asked for
    // anything.
    if (!team->HasHeroes()) return Message::Show(Terms::Find("Popup/Popup_NoEnemyToBattle"));
    if (GetItemValue(ItemNumbers::kHuntingTicket) <= 0)
        return Message::Show(
            Terms::Fill("Popup/Popup_NoTicket", "xx", GetItemInfo(ItemNumbers::kHuntingTicket).InventoryName));
    // The battle starts only in the success branch; a refusal leaves the player in the editor. The
    // team is copied at the press, so the raid uses the heroes chosen then, even if the list
    // changes before the reply comes.
    GetItemHandler::Change(ItemNumbers::kHuntingTicket, -1)
        .Once()
        .HoldsScreen()
        .Any(&Message::ShowRefusal)
        .Success([this, heroes = team->EnemyNos](const ServerReply&) {
            SoundBase::PlaySound(SoundBase::BossBattleStartDoorChainSound);
            // Comes before the change of state, so the heroes have been announced by the time
            // OnFrame begins to look for a loser.
            GoToHuntingBattle(heroes);
            PlayState::Instance()->SetState(GameState::HeadHunting_Battle);
        })
        .Send(*this);
}

void HeadHuntingManager::GoToHuntingBattle(const std::vector<int>& enemy_data_list) {
    IsCalculatingHeadHuntingTime = true;
    if (BossBattleProgress* clock = BossBattleProgress::Instance()) clock->IsStart = true;
    // The heroes enter on the lowest floor, which has the highest index: with five rooms that is
    // room 4.
    if (CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance())
        finger->ShowRoom(static_cast<int>(HeadHuntingRoomManager::Instance()->Rooms().size()) - 1);
    SpawnAllEnemies(enemy_data_list);
}

void HeadHuntingManager::SpawnAllEnemies(const std::vector<int>& enemy_data_list) {
    // No hero stands on the field yet when the battle begins. This tells the roster to expect
    // them, so that the empty field isn't taken for a defeat.
    AwaitHeroes(kSecondsUntilAllAreIn);
    for (int i = 0; i < static_cast<int>(enemy_data_list.size()); ++i) {
        const int hero = enemy_data_list[static_cast<std::size_t>(i)];
        // Zero is an empty place. It is skipped rather than removed, so the heroes after it keep
        // their positions.
        if (hero == 0) continue;
        // The integer division gives the row: places 0 to kRowLength - 1 set out at once, the next
        // row after 1.5 seconds, the third after 3. Positions are counted from 1, hence i + 1.
        After(static_cast<float>(i / TeamTemplates::kRowLength) * kSecondsBetweenRows,
              [this, i, hero] { SpawnEnemyToSpecificPosition(i + 1, hero); });
    }
}

void HeadHuntingManager::SpawnEnemyToSpecificPosition(int pos_index, int enemy_no) {
    // A copy, because the reach is changed below; writing to the shared record would change this
    // kind of hero everywhere.
    auto kind = std::make_shared<BaseData>(*BaseDataLoadingHandler::Instance()->GetEnemyBaseData(enemy_no));
    // A reach of 0.8 becomes 1.05, one of 2 stays as it is.
    kind->AttackRange = std::max(kind->AttackRange, kShortestReach);
    InstantiateEnemy::SpawnEnemy(std::move(kind), std::make_shared<EnemyItem>(enemy_no, GetDruvanLevel()),
                                 {pos_index, pos_index});
}

void HeadHuntingManager::OnMonsterFallen(CharacterCore& monster) {
    // Room->Index is the floor that the server gets with the kind.
    HeadHuntingModeDefeatedMonsterInfoList.push_back({monster.Room->Index, monster.baseAbility.baseData->No});
}

void HeadHuntingManager::OnFrame() {
    const PlayState* game = PlayState::Instance();
    if (!game || game->State() != GameState::HeadHunting_Battle) return;
    // Goes first: if it ends the raid, End lowers IsCalculatingHeadHuntingTime, and this frame's
    // delta is no longer added to the time.
    CheckWinLose();
    HeroesLeft->text = std::to_string(Enemies.size());
    // Can still be above zero at a victory, because CheckWinLose goes by Monsters and not by this
    // count.
    MonstersLeft->text = std::to_string(CountMonsters());
    if (!IsCalculatingHeadHuntingTime) return;
    HeadHuntingTime += Time::Delta();
    CheckTimeOutAbility();
}

void HeadHuntingManager::CheckWinLose() {
    // Frames go on after the decision; without this check each of them would ask for the result
    // again.
    if (IsDecided()) return;
    // Tested before the heroes, so a raid in which both sides fall in the same frame is won.
    if (Monsters.empty()) {
        IsWin = true;
        End(HeadHuntingTime);
    } else if (AreHeroesBeaten()) {
        IsLose = true;
        // Zero marks a defeat: PHP_GetHeadHuntingStageResult counts a raid as won only if the
        // clear time is above 0.
        End(0);
    }
}

void HeadHuntingManager::CheckTimeOutAbility() {
    const HeadHuntingRoomManager* manager = HeadHuntingRoomManager::Instance();
    if (!manager || Monsters.empty() || Enemies.empty()) return;
    // The schedule depends on the number of floors; when there is none for that number, nothing
    // happens.
    if (const auto* schedule = RaidViolence::HeadHunting(static_cast<int>(manager->Rooms().size())))
        RaidViolence::SetTimeOutAbility(*schedule, HeadHuntingTime, Monsters, Enemies);
}

void HeadHuntingManager::End(float clearTime) {
    // Brings the game back to normal speed, whatever the battle ran at, before the result appears.
    Time::SetScale(1);
    IsCalculatingHeadHuntingTime = false;
    if (BossBattleProgress* clock = BossBattleProgress::Instance()) clock->IsStart = false;
    PHP_GetHeadHuntingStageResult(clearTime);
}

std::string HeadHuntingManager::SetDefeatedEnemiesIDListToPHPString() const {
    return WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(DefeatedEnemiesIDList);
}

std::string HeadHuntingManager::SetDefeatedMonstersIDListToPHPString() const {
    std::vector<std::string> entries;
    // Each fallen monster gets an entry of its own, in the order of their fall: two of kind 12 on
    // floor 0 give "0,12;0,12". If none has fallen, the text is empty.
    for (const auto& fallen : HeadHuntingModeDefeatedMonsterInfoList)
        entries.push_back(fmt::format("{},{}", fallen.FloorID, fallen.MonsterNo));
    return fmt::format("{}", fmt::join(entries, ";"));
}

std::string HeadHuntingManager::TimeText() const {
    return BossBattleProgress::FormatTime(HeadHuntingTime);
}

std::string HeadHuntingManager::DifficultyText() const {
    return fmt::format("{} {}", HeadHuntingInfo->Boss->Name, DifficultyStars(ChoosingDifficultState));
}

void HeadHuntingManager::Btn_GetRewardItem() {
    StageResultPopup->Leave(rewards);
}
