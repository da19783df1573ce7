/*
 * Loads the list of rulers, opens the details of one and hands the chosen target to the raid
 * scene. A tapped row or a raid from the history becomes a Target, whose dungeon is downloaded and
 * stored by DefenderDungeon before the details are filled. Switching floors afterwards reads that
 * stored dungeon and asks the server nothing. One flag, isLoading, covers both kinds of request,
 * so a list and a dungeon are never loaded at the same time.
 */
#include "modes/attack/PvPDetailPlayerLoadingHandler.h"

#include <algorithm>

#include "cards/MonsterSheet.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/state/Rooms.h"
#include "core/state/Values.h"
#include "flow/PlayMode.h"
#include "flow/SceneGate.h"
#include "flow/UserName.h"
#include "modes/FillRows.h"
#include "modes/attack/DefenderDungeon.h"
#include "modes/attack/PlayerInfoFloorTab.h"
#include "modes/attack/PlayerInfoList.h"
#include "modes/attack/PvPHistoryInfo.h"
#include "modes/attack/PvPRevengeHandler.h"
#include "modes/attack/PvPTarget.h"
#include "modes/attack/PvP_MonsterSlot.h"
#include "monsters/MonsterStats.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "platform/object/Time.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/OpponentLists.h"
#include "protocol/replies/Battles.h"
#include "rooms/RoomLayout.h"
#include "screens/shop/DiamondShortage.h"
#include "wallet/CurrencyManager.h"

using namespace DataStorageHandler;

namespace {

constexpr double kNewSeconds = 0.5;  // of a list that has just come

}  // namespace

SCENE_COMPONENT(PvPDetailPlayerLoadingHandler, PlayerInfoRow, PlayerListConent, RefreshText, CostDiamond, PlayerInfo,
                DruvanPlayerName, DruvanPlayerTotalAttack, FloorTabs, CanNotChallengeContent, MonsterSlot,
                MonsterSlotContent, MonsterSheet, TicketInfo, ChallengeBtnText, RevengeBtnText, PvPHistoryPopup,
                PvPHistoryPopup_NoRevengeUser, PvPHistoryPopup_ScrollView, Btn_RefreshPlayerList, Btn_ClosePlayerInfo,
                Btn_GoToPvPScene, Btn_OpenPvPHistoryPopup, Btn_ClosePvPHistoryPopup)

void PvPDetailPlayerLoadingHandler::OnStart() {
    // Shows the stored count right away; the reply to the request below replaces it.
    SetRefreshCount();
    GetPvPUserList(false);
}

void PvPDetailPlayerLoadingHandler::GetPvPUserList(bool refresh) {
    // A call made while something is loading is dropped, not queued.
    if (std::exchange(isLoading, true)) return;
    ServerRequest(URLCommon::URL_GetPvPUserList, {{"refresh", refresh ? "1" : "0"}})
        .ButtonWaits()
        .Success([this](const ServerReply& reply) {
            // Cleared before the reply is read, so a reply that throws can't leave the screen
            // locked.
            isLoading = false;
            GetPvpUserListResult(reply);
        })
        .Failure([this] { isLoading = false; })
        .Send(*this);
}

void PvPDetailPlayerLoadingHandler::GetPvpUserListResult(const ServerReply& reply) {
    FillRows<PlayerInfoList>(*PlayerListConent, PlayerInfoRow, reply[OpponentList::Rulers],
                             [](PlayerInfoList& row, std::string_view ruler) { row.SetPlayerInfoList(ruler); });
    // Stored first, because SetRefreshCount reads the count back from there.
    SetPvPFreeRefreshCount(Numbers::Int(reply[OpponentList::ListsToday]));
    SetRefreshCount();
    newUntil = Time::RealNow() + kNewSeconds;
}

// The free count and the price exclude each other: the price appears as soon as the used lists
// reach kFreePerDay.
void PvPDetailPlayerLoadingHandler::SetRefreshCount() {
    const int used = GetPvPFreeRefreshCount();
    RefreshText->Object().SetShown(used < OpponentLists::kFreePerDay);
    CostDiamond->SetShown(used >= OpponentLists::kFreePerDay);
    RefreshText->text = Terms::Fill("BattleScene/BattleScene_PvP_RefreshQuantityText",
                                    {{"xx", std::to_string(used)}, {"aa", std::to_string(OpponentLists::kFreePerDay)}});
}

void PvPDetailPlayerLoadingHandler::Btn_RefreshPlayerList() {
    // A list that came at 10.0 seconds makes taps before 10.5 do nothing, so a double tap can't
    // buy a second one.
    if (isLoading || Time::RealNow() < newUntil) return;
    if (GetPvPFreeRefreshCount() < OpponentLists::kFreePerDay) return GetPvPUserList(true);
    CurrencyManager* currencies = CurrencyManager::Instance();
    if (currencies->GetDiamond() < OpponentLists::kPrice) return AskToVisitShop();
    // The list is asked for in the payment's callback, not before the diamonds are settled.
    currencies->AddDiamond(-OpponentLists::kPrice, CurrencyManager::kUseType, [this] { GetPvPUserList(true); });
}

void PvPDetailPlayerLoadingHandler::ChoosePlayer(PlayerInfoList& player) {
    // Copies the values, because the row may be gone once a new list is filled in.
    Open({player.UserID, player.DruvanName->text, player.FloorNo, player.TotalFloor, player.AttackFlag});
}

/// Revenge goes straight to the ruler's floor.
void PvPDetailPlayerLoadingHandler::RevangePlayer(PvPHistoryInfo& raid) {
    // The fields left out keep their defaults: floor 0 of 1 and attack flag 1, which is Free, so
    // no ticket is shown.
    Open({.userId = raid.UserID, .name = raid.Name->text, .isRevenge = true});
}

void PvPDetailPlayerLoadingHandler::Open(Target newTarget) {
    if (std::exchange(isLoading, true)) return;
    DefenderDungeon::HTTP_GetPvPRoomInfo(
        *this, newTarget.userId, newTarget.isRevenge,
        [this, newTarget](const std::string& monsters) {
            isLoading = false;
            // Where nobody lives no details open, and `target` stays as it was.
            if (monsters.empty()) return;
            // Set only now that the dungeon has come, and before SetFloorContent and ChooseFloor,
            // which read it.
            target = newTarget;
            PlayerInfo->SetShown(true);
            UserName::Show(*DruvanPlayerName, target.name);
            TicketInfo->SetShown(target.attackFlag == PlayerInfoList::Ticket);
            ChallengeBtnText->SetShown(!target.isRevenge);
            RevengeBtnText->SetShown(target.isRevenge);
            SetFloorContent();
            ChooseFloor(target.floor);
        },
        [this] { isLoading = false; });
}

/// The floor that can be attacked and all behind it.
void PvPDetailPlayerLoadingHandler::SetFloorContent() {
    for (const auto& tab : FloorTabs) {
        // With target.floor 2, tabs 0, 1 and 2 are shown, and only tab 2 has the colour of a floor
        // that can be attacked.
        tab->Object().SetShown(tab->FloorNo <= target.floor);
        tab->SetFloor(target.floors, tab->FloorNo == target.floor);
    }
}

// Both the tabs and Open come through here, so the marked tab, the notice and the monsters change
// together. The stored dungeon must be that of `target`.
void PvPDetailPlayerLoadingHandler::ChooseFloor(int floor_no) {
    for (const auto& tab : FloorTabs) tab->SetIsSelectTab(tab->FloorNo == floor_no);
    SetCanNotChallengeText(floor_no);
    SetMonsterSlots(MonstersOf(floor_no));
}

void PvPDetailPlayerLoadingHandler::SetCanNotChallengeText(int floor_no) {
    const bool isBehind = floor_no < target.floor;
    CanNotChallengeContent->Object().SetShown(isBehind);
    if (!isBehind) return;
    // Floors count down towards the ruler, so the highest number is met first. In a dungeon of 4,
    // floor 1 has 4 - 1 - 1 = 2 floors before it and is named as the third; floor 0 has 3 before
    // it and is named as the ruler.
    const int before = target.floors - floor_no - 1;
    const std::string goal =
        floor_no == 0 ? Terms::Find("Raid/Ruler") : Terms::Fill("Raid/Floor", "xx", std::to_string(before + 1));
    CanNotChallengeContent->text =
        Terms::Fill("BattleScene/PvP_CannotChallenge", {{"xx", std::to_string(before)}, {"aa", goal}});
}

/// In the order of their stand bases.
std::vector<std::shared_ptr<MonsterItem>> PvPDetailPlayerLoadingHandler::MonstersOf(int floor_no) const {
    // The layout knows only the bag index on each base, and the records hold the monsters
    // themselves, so the two are joined by BagIndex.
    const auto records = GetPvPModeRoomMonsterItemList();
    const std::string layout = GetPvPModeRoomMonsterInfo(floor_no);
    std::vector<std::shared_ptr<MonsterItem>> monsters;
    for (const auto entry : Split(std::string_view(layout), ";")) {
        const auto occupant = RoomLayout::ReadOccupant(entry);
        if (!occupant)
            Log::Error("PvPRoomInfo資料格式錯誤，DataStorageHandler.GetPvPModeRoomMonsterInfo({}) = {}", floor_no,
                       layout);
        // An entry that can't be read is logged above and skipped, and the rest of the floor still
        // shows.
        if (!occupant || occupant->IsNobody()) continue;
        // Empty records are stepped over, and an occupant without a record is left out of the
        // result.
        const auto found = std::ranges::find_if(
            records, [&](const auto& record) { return record && record->BagIndex == occupant->BagIndex; });
        if (found != records.end()) monsters.push_back(*found);
    }
    return monsters;
}

void PvPDetailPlayerLoadingHandler::SetMonsterSlots(const std::vector<std::shared_ptr<MonsterItem>>& monsters) {
    MonsterSlotContent->DestroyChildren();
    // The old slots have just been destroyed, so the references to them must go before new ones
    // are added.
    PvPMonsterSlotsList.clear();
    int strength = 0;
    for (const auto& monster : monsters) {
        auto* slot = MonsterSlot.Create(*MonsterSlotContent).GetBelow<PvP_MonsterSlot>();
        slot->SetMonster(monster);
        slot->Chosen.Subscribe(*this, &PvPDetailPlayerLoadingHandler::ShowMonster);
        PvPMonsterSlotsList.emplace_back(slot);
        // Sums the monsters of the chosen floor only, so the number changes with the tab: 300 and
        // 450 show as 750.
        strength += MonsterStats::Of(*BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monster->MonsterNo),
                                     *monster, false)
                        .CombatPower();
    }
    DruvanPlayerTotalAttack->text = std::to_string(strength);
    MonsterSheet->Object().SetShown(!monsters.empty());
    // Chooses the first slot so that the sheet doesn't keep a monster of the floor shown before.
    // An empty floor has no front, and its sheet is hidden.
    if (!monsters.empty()) ShowMonster(*PvPMonsterSlotsList.front());
}

void PvPDetailPlayerLoadingHandler::ShowMonster(PvP_MonsterSlot& slot) {
    // Compares addresses, so of two slots with equal monsters only the tapped one is marked.
    for (const auto& each : PvPMonsterSlotsList) each->SetIsSelectTab(each == &slot);
    const MonsterItem& monster = *slot.MonsterItem;
    MonsterSheet->ShowMonster(*BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monster.MonsterNo), monster,
                              false);
}

void PvPDetailPlayerLoadingHandler::Btn_ClosePlayerInfo() {
    PlayerInfo->SetShown(false);
}

void PvPDetailPlayerLoadingHandler::Btn_GoToPvPScene() {
    // All of this is stored before the scene changes, because the raid works from it: the result
    // request reads the user id and the revenge flag, and ContinueFlags the id and the floor.
    SetPvPModeUserID(target.userId);
    SetPvPAttackFlag(target.attackFlag);
    SetPvPAttackFloorNo(target.floor);
    PvPTarget::IsRevenge = target.isRevenge;
    // In a revenge `floors` is just the default 1 and says nothing about the dungeon, so it isn't
    // stored.
    if (!target.isRevenge) SetPvPUserMaxFloor(target.floors);
    SceneGate::GoTo(PlayMode::Of(GameStageMode::AttackOtherDruvanMode).scene, "Hub/PvP");
}

void PvPDetailPlayerLoadingHandler::OpenPvPHistoryPopup() {
    const PvPRevengeHandler* history = PvPRevengeHandler::Instance();
    // Without a history handler the popup opens all the same and says that there are no raids.
    const bool hasRaids = history && !history->PvPHistoryInfos.empty();
    PvPHistoryPopup->SetShown(true);
    PvPHistoryPopup_NoRevengeUser->SetShown(!hasRaids);
    PvPHistoryPopup_ScrollView->SetShown(hasRaids);
}

void PvPDetailPlayerLoadingHandler::Btn_ClosePvPHistoryPopup() {
    PvPHistoryPopup->SetShown(false);
}
