#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/SingletonTool.h"
#include "core/records/MonsterItem.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"

class MonsterSheet;
class PlayerInfoFloorTab;
class PlayerInfoList;
class PvPHistoryInfo;
class PvP_MonsterSlot;
class ServerReply;

/// The rulers whose dungeons the player can raid, and everything there is to know about one before the raid. A revenge
/// comes here too.
class PvPDetailPlayerLoadingHandler : public SingletonTool<PvPDetailPlayerLoadingHandler> {
public:
    TemplateName PlayerInfoRow;
    Ref<SceneObject> PlayerListConent;
    /// Free lists used today; then a list has a price.
    Ref<Text> RefreshText;
    Ref<SceneObject> CostDiamond;

    // The details of one ruler.
    Ref<SceneObject> PlayerInfo;
    Ref<Text> DruvanPlayerName;
    Ref<Text> DruvanPlayerTotalAttack;
    /// From the deepest floor to the ruler's.
    std::vector<Ref<PlayerInfoFloorTab>> FloorTabs;
    Ref<Text> CanNotChallengeContent;
    TemplateName MonsterSlot;
    Ref<SceneObject> MonsterSlotContent;
    Ref<::MonsterSheet> MonsterSheet;
    Ref<SceneObject> TicketInfo;
    Ref<SceneObject> ChallengeBtnText;
    Ref<SceneObject> RevengeBtnText;

    Ref<SceneObject> PvPHistoryPopup;
    Ref<SceneObject> PvPHistoryPopup_NoRevengeUser;
    Ref<SceneObject> PvPHistoryPopup_ScrollView;

    void OnStart() override;

    void ChoosePlayer(PlayerInfoList& player);
    void RevangePlayer(PvPHistoryInfo& raid);
    void ChooseFloor(int floor_no);
    void OpenPvPHistoryPopup();

    void Btn_RefreshPlayerList();
    void Btn_ClosePlayerInfo();
    void Btn_GoToPvPScene();
    void Btn_OpenPvPHistoryPopup() { OpenPvPHistoryPopup(); }
    void Btn_ClosePvPHistoryPopup();

private:
    /// Whose dungeon the details show.
    struct Target {
        std::string userId;
        std::string name;
        int floor = 0;  ///< that can be attacked
        int floors = 1;
        int attackFlag = 1;
        bool isRevenge = false;
    };

    void GetPvPUserList(bool refresh);
    void GetPvpUserListResult(const ServerReply& reply);
    void SetRefreshCount();
    void Open(Target newTarget);
    std::vector<std::shared_ptr<MonsterItem>> MonstersOf(int floor_no) const;
    void SetMonsterSlots(const std::vector<std::shared_ptr<MonsterItem>>& monsters);
    void ShowMonster(PvP_MonsterSlot& slot);
    void SetFloorContent();
    void SetCanNotChallengeText(int floor_no);

    Target target;
    std::vector<Ref<PvP_MonsterSlot>> PvPMonsterSlotsList;
    bool isLoading = false;
    double newUntil = 0;  ///< real time; the second tap of a double one pays for no further list
};
