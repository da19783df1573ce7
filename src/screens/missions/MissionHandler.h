#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/SingletonTool.h"
#include "missions/records/MissionDots.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/ui/ScrollView.h"

class BeginnerMissionDayTab;
class MissionTab;
class ServerReply;
class SpawnGetItem;
class UIReviewManager;

enum class MissionTabState { Daily, Achievement, Beginner };

/// The missions of the main scene: their lists as the server tells them, the claims, and the bag that shows them. The
/// server counts all progress.
class MissionHandler : public SingletonTool<MissionHandler> {
public:
    std::vector<Mission> loginbonus_info_list;
    std::vector<Mission> dailybonus_info_list;
    std::vector<Mission> starbonus_info_list;
    /// The premium pass's own reward for each step.
    std::vector<Mission> starbonus_premium_info_list;
    std::vector<Mission> achievements_info_list;
    std::vector<BeginnerMission> beginnerbonus_info_list;
    std::vector<BeginnerMission> beginner_starbonus_info_list;

    Ref<SceneObject> MissionBag;
    TemplateName Row;
    Ref<ScrollView> DailyContent;
    Ref<ScrollView> AchievementContent;
    Ref<ScrollView> BeginnerContent;
    Ref<SceneObject> BlackMask_DailyMissionFull;
    Ref<Text> BeginnerRemainTimeText;
    Ref<SceneObject> MissionTabs;
    Ref<SceneObject> BeginnerMissionDayTabs;
    Ref<SceneObject> MissionRedPoint;
    Ref<SceneObject> BeginnerRedPoint;
    Ref<UIReviewManager> ReviewManager;
    /// Stops every touch while a reward is being claimed.
    Ref<SceneObject> AvoidToTouch;

    /// The lists are there or have changed.
    Event<> Updated;
    /// The player is back in the main scene, from the missions or from the daily gift: a moment for news.
    static Event<>& BagClosed();

    void OnStart() override;

    /// Downloads everything. Then the login bonus opens if a day of it can be claimed.
    void DefaultToCall();
    /// All lists anew, for what the player has done in the main scene itself. Much at once is asked for once.
    void Reload();
    void PHP_GetMissionInfo(std::function<void()> done = {});
    void PHP_GetBeginnerMissionInfo();
    /// Tells everybody, after the lists or the premium pass have changed.
    void Refresh();
    /// Claims one reward, or several with "," between them, and shows what they brought. `claimed` runs when the lists
    /// are up to date. After a refusal they are downloaded anew. Nothing happens while another claim is out.
    void PHP_SetMissionInfo(BonusType bonus_type, const std::string& bonus_id, std::function<void()> claimed = {},
                            std::function<void()> refused = {});

    void Btn_OpenBag();
    void Btn_OpenBeginnerBag();
    void SetMission_OpenBag() { OpenOn(MissionTabState::Daily); }
    void SetMission_OpenBag_BeginnerMission() { OpenOn(MissionTabState::Beginner); }
    void Btn_CloseBag();
    void Btn_OpenPremiumPass();
    void SelectTab(MissionTabState state);
    void SelectBeginnerMissionDayTab(int day);

    /// Beginners have missions of their own.
    static bool IsBeginner();
    /// Of the beginner's week; days after it count on.
    int BeginnerDay() const;

private:
    int OpenDay() const;
    void TakeLists(const ServerReply& reply);
    void OpenOn(MissionTabState state);
    void ShowDots();
    void SetMission();
    void SetRemainingTime();
    std::vector<MissionTab*> Tabs() const;
    std::vector<BeginnerMissionDayTab*> DayTabs() const;

    int selectedDay = 1;
    RoutineHandle reloading;
    Ref<SpawnGetItem> flyingStars;
};
