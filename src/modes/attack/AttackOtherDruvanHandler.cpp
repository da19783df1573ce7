/*
 * Runs a raid from the start button to its result. After the checks a ticket is settled with the
 * server, or skipped for a revenge; then the defenders are listed and the heroes are scheduled row
 * by row. From there each frame adds to the battle time, looks for a winner and lets RaidViolence
 * change the fighters. IsCalculatingPVPBattleTime is the switch for all of this: a decision turns
 * it off and a continued raid turns it on again, with the time going on where it stopped.
 */
#include "modes/attack/AttackOtherDruvanHandler.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "core/records/DefaultSkills.h"
#include "core/state/Battles.h"
#include "core/state/Items.h"
#include "core/state/Reconciliation.h"
#include "core/state/Values.h"
#include "flow/HubReturn.h"
#include "flow/PlayState.h"
#include "heroes/TeamTemplates.h"
#include "modes/RaidViolence.h"
#include "modes/attack/ContinueFlags.h"
#include "modes/attack/EnemyAllDiePopup.h"
#include "modes/attack/PvPTarget.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Random.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"
#include "platform/text/Terms.h"
#include "protocol/ItemNumbers.h"
#include "protocol/WWWFormHelper.h"
#include "protocol/replies/Battles.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/IRoomManager.h"
#include "rooms/InstantiateEnemy.h"
#include "rooms/Room.h"
#include "screens/flow/BattleSpeed.h"
#include "screens/heroes/EnemyBagManager.h"
#include "screens/stages/results/StageResultPopup.h"
#include "stages/BossBattleProgress.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(AttackOtherDruvanHandler, AddNewEnemyPopup, StageResultPopup, CostTicket, Btn_BacktoMonsterInfo,
                Btn_BacktoBattleScene, Btn_GetRewardItem)

namespace {

constexpr std::size_t kRowLength = TeamTemplates::kRowLength;
/// When each row comes in, and when the battle can be lost after a team of that many rows.
constexpr float kRowSeconds[] = {1.5f, 9, 18};
// Each is 1.5 seconds after the row at the same index, so a defeat can't be called before the last
// row is in.
constexpr float kFinalSeconds[] = {3, 10.5f, 19.5f};
constexpr float kSecondsUntilOffer = 1.5f;
// Who is slower to see or to reach somebody would never get to the defenders.
constexpr float kShortestReach = 1.25f;
constexpr float kShortestSight = 5;

std::size_t RowOf(std::size_t place) {
    // With rows of five, places 0 to 4 are row 0 and 5 to 9 row 1. Later places all fall into row
    // 2, which keeps the index inside the tables.
    return std::min(place / kRowLength, std::size(kRowSeconds) - 1);
}

/// Five of the team, by chance; all of a smaller one.
std::vector<int> DrawContinueTeam(std::vector<int> team) {
    // Empty places go first, or chance could draw them instead of heroes.
    std::erase(team, 0);
    Random::Rules().Shuffle(std::span(team));
    // The minimum keeps resize from filling a small team up with zeros. It must follow the
    // shuffle, else the first ones would be taken each time.
    team.resize(std::min(team.size(), kRowLength));
    return team;
}

}  // namespace

AttackOtherDruvanHandler* AttackOtherDruvanHandler::Instance() {
    // Null when no battle is current or when the current one belongs to another mode.
    return dynamic_cast<AttackOtherDruvanHandler*>(Current());
}

void AttackOtherDruvanHandler::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_HeadhuntAndRobbery);
    CostTicket->SetShown(GetPvPAttackFlag() == 0);
    ForgetOpponents();
}

std::string AttackOtherDruvanHandler::StoredTeam() const {
    return GetPvPEnemyTeam();
}

void AttackOtherDruvanHandler::StoreTeam(std::span<const int> team) {
    SetPvPEnemyTeam(team);
}

TeamTemplates::Choice AttackOtherDruvanHandler::RecommendedTeam(const TeamTemplates::Heroes& heroes) const {
    return TeamTemplates::OfTheBest(heroes);
}

void AttackOtherDruvanHandler::Btn_BacktoMonsterInfo() {
    PlayState::Instance()->SetState(GameState::PvP_StageLoading);
}

void AttackOtherDruvanHandler::Btn_BacktoBattleScene() {
    HubReturn::isPvpUIBackBtnPressed = true;
    Scenes::Load("BattleScene");
}

void AttackOtherDruvanHandler::OnStartPressed(GameState state) {
    // Both lines test the state that was passed in, so the press that opens the editor doesn't
    // start the battle as well.
    if (state == GameState::PvP_StageLoading) PlayState::Instance()->SetState(GameState::PvP_Edit);
    if (state == GameState::PvP_Edit) SetPvPModeEditToBattle();
}

void AttackOtherDruvanHandler::SetPvPModeEditToBattle() {
    const EnemyBagManager* team = EnemyBagManager::Instance();
    if (!team) return;
    if (!team->HasHeroes()) return Message::Show(Terms::Find("Popup/Popup_NoEnemyToBattle"));
    // The same flag hides the ticket in OnStart: with any value but 0 no ticket is needed here.
    if (GetPvPAttackFlag() == 0 && GetItemValue(ItemNumbers::kRaidTicket) <= 0)
        return Message::Show(
            Terms::Fill("Popup/Popup_NoTicket", "xx", GetItemInfo(ItemNumbers::kRaidTicket).InventoryName));
    GoToPvPBattle(team->EnemyNos);
}

/// The server decides what a raid costs. A revenge is nobody's business but the player's.
void AttackOtherDruvanHandler::GoToPvPBattle(const std::vector<int>& team) {
    PvPTarget::IsRevenge ? Begin(team) : PHP_UsePvPTicket(team);
}

void AttackOtherDruvanHandler::PHP_UsePvPTicket(const std::vector<int>& team) {
    // The raid begins in the success callback, which holds its own copy of the team because the
    // answer comes later.
    ServerRequest(URLCommon::URL_UsePvPTicket, {{"target_id", GetPvPModeUserID()}})
        .Once()
        .HoldsScreen()
        .Keep([](const ServerReply& reply) {
            // A reply without items leaves the player's stock as it is.
            if (!reply[RaidPrice::Items].empty())
                ServerDataCheck_SetItemQuantity(reply[RaidPrice::Items], reply[RaidPrice::ItemTotals], false);
        })
        .Any(&Message::ShowRefusal)
        .Success([this, team](const ServerReply&) { Begin(team); })
        .Send(*this);
}

void AttackOtherDruvanHandler::Begin(const std::vector<int>& team) {
    // OnFrame ignores every other state, so this must be set for the raid to run.
    PlayState::Instance()->SetState(GameState::PvP_Battle);
    StartBattle(team);
}

void AttackOtherDruvanHandler::StartBattle(const std::vector<int>& team) {
    SoundBase::PlaySound(SoundBase::BossBattleStartDoorChainSound);
    // The defenders must be listed before the clock runs: an empty list counts as a win in
    // CheckWinLose. The front room is enough, as a raid has a single floor.
    Monsters.clear();
    for (CharacterCore* monster :
         RoomManagerResolver::CurrentRoomManager()->Rooms().front()->Characters(CharacterGroup::DRUVAN))
        Add(*monster);
    RunClock(true);
    // Drawn once, from the team as it started. Each continued raid uses this same list.
    ContinueEnemyDataList = DrawContinueTeam(team);
    SpawnAllEnemies(team, false);
    ContinueFlags::Remember();
}

void AttackOtherDruvanHandler::RunClock(bool runs) {
    // Stops or starts the counting here and the clock on the screen together. The time passed is
    // not reset.
    IsCalculatingPVPBattleTime = runs;
    if (BossBattleProgress* clock = BossBattleProgress::Instance()) clock->IsStart = runs;
}

void AttackOtherDruvanHandler::SpawnAllEnemies(const std::vector<int>& heroes, bool isContinue) {
    if (heroes.empty()) return;
    std::size_t lastRow = 0;
    for (std::size_t place = 0; place < heroes.size(); ++place) {
        const int hero = heroes[place];
        // An empty place is skipped but still counts as a place, so the heroes after it keep their
        // row and position.
        if (hero == 0) continue;
        lastRow = RowOf(place);
        After(kRowSeconds[lastRow], [this, place, hero, isContinue] {
            // Places 0 to 3 of a row become positions 1 to 4, and the fifth becomes 0.
            SpawnEnemyToSpecificPosition(static_cast<int>((place + 1) % kRowLength), hero, isContinue);
        });
    }
    // Goes by the row of the last real hero, so empty places at the end delay nothing. With heroes
    // at places 0 to 6 the wait is 10.5 seconds; a continued team fits into one row and gets 3.
    AwaitHeroes(kFinalSeconds[lastRow]);
}

/// The fifth of a row goes where chance leads it.
void AttackOtherDruvanHandler::SpawnEnemyToSpecificPosition(int position, int hero, bool isContinue) {
    // The ranges are changed below, so this must be a copy; the loaded record serves others, too.
    // A reach of 0.8 becomes 1.25, while one of 3 stays.
    auto kind = std::make_shared<BaseData>(*BaseDataLoadingHandler::Instance()->GetEnemyBaseData(hero));
    kind->AttackRange = std::max(kind->AttackRange, kShortestReach);
    kind->SearchRange = std::max(kind->SearchRange, kShortestSight);
    InstantiateEnemy::SpawnEnemy(std::move(kind),
                                 std::make_shared<EnemyItem>(hero, GetDruvanLevel(), GetGeneralEnemySkillNumbers(hero),
                                                             GetGeneralEnemySkillLevel(hero)),
                                 {position, position}, false, isContinue);
}

void AttackOtherDruvanHandler::OnMonsterFallen(CharacterCore& monster) {
    // A monster without a stand base or an item is still recorded, with 0 in that field.
    const int base = monster.CharacterStandBase ? monster.CharacterStandBase->CharacterStandBaseIndex : 0;
    const int bagIndex = monster.MonsterItem ? monster.MonsterItem->BagIndex : 0;
    // The order is that of the struct: base, kind, bag. The text for the server puts the bag
    // before the kind.
    PVPModeDefeatedMonsterInfoList.push_back({base, monster.baseAbility.baseData->No, bagIndex});
}

void AttackOtherDruvanHandler::OnFrame() {
    const PlayState* game = PlayState::Instance();
    if (!game || game->State() != GameState::PvP_Battle || !IsCalculatingPVPBattleTime) return;
    PVPBattleTime += Time::Delta();
    CheckWinLose();
    // CheckWinLose may just have stopped the clock, so it is asked again; nobody is changed after
    // the decision.
    if (IsCalculatingPVPBattleTime && !Monsters.empty() && !Enemies.empty())
        RaidViolence::SetTimeOutAbility(RaidViolence::Attack(), PVPBattleTime, Monsters, Enemies);
}

void AttackOtherDruvanHandler::CheckWinLose() {
    // Asked first: if the last defender and the last hero fall in the same frame, the raid is won.
    if (Monsters.empty())
        SetStageWin();
    else if (AreHeroesBeaten())
        SetStageLose();
}

void AttackOtherDruvanHandler::SetStageWin() {
    // The ruler's fall leads here as well, outside of CheckWinLose, so a second decision must be
    // turned away. The time must be above 0 because it is sent with the win, while a defeat sends
    // 0.
    if (IsDecided() || PVPBattleTime <= 0) return;
    IsWin = true;
    // On its other floors no ruler sits.
    if (!Scenes::FindShown<DruvanCharacterCore>().empty()) SoundBase::PlaySound(SoundBase::DemonLordDeath);
    RunClock(false);
    // A battle that was sped up must not carry its speed over into the result.
    Time::SetScale(1);
    PHP_GetPVPBattleResult(PVPBattleTime);
}

void AttackOtherDruvanHandler::SetStageLose() {
    IsLose = true;
    // With the clock stopped OnFrame no longer gets to CheckWinLose, so the defeat is handled
    // once.
    RunClock(false);
    Time::SetScale(1);
    // Once the offer was declined, a later call reports the defeat directly. Otherwise the report
    // waits until the player declines.
    if (HasUsedContinue) return PHP_GetPVPBattleResult(0);
    After(kSecondsUntilOffer, [this] {
        AddNewEnemyPopup->Open([this] {
            HasUsedContinue = true;
            PHP_GetPVPBattleResult(0);
        });
    });
}

bool AttackOtherDruvanHandler::CanContinue() const {
    // Without defenders the next frame would count as a win, and without heroes nobody would come.
    return !Monsters.empty() && !ContinueEnemyDataList.empty();
}

void AttackOtherDruvanHandler::ContinuePVPBattle() {
    if (!CanContinue()) return;
    IsWin = IsLose = false;
    // The beaten heroes are dropped, so that the new ones alone decide about the next defeat.
    Enemies.clear();
    BattleSpeed::Resume();
    // The time goes on, and the steps of RaidViolence with it: after a defeat at 45 seconds the
    // new heroes enter a raid that is already past its second step.
    RunClock(true);
    SpawnAllEnemies(ContinueEnemyDataList, true);
}

std::string AttackOtherDruvanHandler::TimeText() const {
    return BossBattleProgress::FormatTime(PVPBattleTime);
}

std::string AttackOtherDruvanHandler::SetDefeatedEnemiesIDListToPHPString() const {
    return WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(DefeatedEnemiesIDList);
}

std::string AttackOtherDruvanHandler::SetPVPModeDefeatedMonstersIDListToPHPString() const {
    std::vector<std::string> entries;
    // The floor is the same in each entry. If no defender fell, the text is empty.
    for (const auto& fallen : PVPModeDefeatedMonsterInfoList)
        entries.push_back(fmt::format("{},{},{},{}", GetPvPAttackFloorNo(), fallen.CharacterStandBaseIndex,
                                      fallen.MonsterBagIndex, fallen.MonsterNo));
    return fmt::format("{}", fmt::join(entries, ";"));
}
