// The missions as the player sees them.

#include <algorithm>

#include "core/state/Values.h"
#include "flow/Shown.h"
#include "platform/text/Terms.h"
#include "rewards/SpawnGetItem.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/bag/BeginnerMissionDayTab.h"
#include "screens/missions/bag/MissionItem.h"
#include "screens/missions/bag/MissionTab.h"
#include "screens/missions/stars/PremiumPopup.h"
#include "shop/ads/RewardVideoHandler.h"
#include "shop/services/UIReviewManager.h"

SCENE_COMPONENT(MissionHandler, MissionBag, Row, DailyContent, AchievementContent, BeginnerContent,
                BlackMask_DailyMissionFull, BeginnerRemainTimeText, MissionTabs, BeginnerMissionDayTabs,
                MissionRedPoint, BeginnerRedPoint, AvoidToTouch, ReviewManager, Btn_OpenBag, Btn_OpenBeginnerBag,
                Btn_CloseBag, Btn_OpenPremiumPass)

using namespace DataStorageHandler;

namespace {

constexpr int kBeginnerLogins = 9;
constexpr int kDays = 7;
constexpr Vec2 kTop{0.5f, 1};

// Builds the page anew: the old rows are destroyed, then each mission gets a row in the order that
// Sorted gives. Entries with BonusID 0 are passed over, so a list of nothing else leaves the page
// empty.
template <class Record>
void Fill(const ScrollView& page, const TemplateName& row, const std::vector<Record>& missions) {
    page.content->DestroyChildren();
    for (const Record& mission : MissionLists::Sorted(missions))
        if (mission.BonusID != 0) row.Create(*page.content).template Get<MissionItem>()->SetInfo(mission);
}

}  // namespace

std::vector<MissionTab*> MissionHandler::Tabs() const {
    return MissionTabs->GetAllBelow<MissionTab>();
}

std::vector<BeginnerMissionDayTab*> MissionHandler::DayTabs() const {
    return BeginnerMissionDayTabs->GetAllBelow<BeginnerMissionDayTab>();
}

bool MissionHandler::IsBeginner() {
    // The ninth login still counts: 9 gives true, 10 gives false.
    return GetUserLoginCount() <= kBeginnerLogins;
}

int MissionHandler::BeginnerDay() const {
    // The first mission's NowValue serves as the day for the whole list; 0 means that there is no
    // list yet.
    return beginnerbonus_info_list.empty() ? 0 : beginnerbonus_info_list.front().NowValue;
}

/// The week's last day stays open.
int MissionHandler::OpenDay() const {
    // An empty list gives 0 and so opens day 1, while 9 becomes 7.
    return std::clamp(BeginnerDay(), 1, kDays);
}

void MissionHandler::Btn_OpenBag() {
    Show(MissionBag);
    SetMission_OpenBag();
}

void MissionHandler::Btn_OpenBeginnerBag() {
    Show(MissionBag);
    SetMission_OpenBag_BeginnerMission();
}

void MissionHandler::OpenOn(MissionTabState state) {
    for (MissionTab* tab : Tabs())
        tab->Object().SetShown(tab->MissionTabState != MissionTabState::Beginner || IsBeginner());
    // Must be set before SetMission, which fills the beginner page by it. The bag so opens on the
    // open day, not on the one looked at last.
    selectedDay = OpenDay();
    SetRemainingTime();
    SelectTab(state);
    SetMission();
    ShowDots();
}

void MissionHandler::SelectTab(MissionTabState state) {
    for (MissionTab* tab : Tabs()) tab->SetIsSelectTab(tab->MissionTabState == state);
    for (const auto& page : {DailyContent, AchievementContent, BeginnerContent}) page->SetPosition(kTop);
}

void MissionHandler::SetRemainingTime() {
    RewardVideoHandler* clock = RewardVideoHandler::Instance();
    if (!clock) return;
    // The answer may come when this component is gone, so the callback holds a Ref and tests it
    // instead of using this.
    clock->PHP_GetDateTime([self = Ref<MissionHandler>(this)] {
        if (!self) return;
        // After 6 logins 3 days are left; from the ninth on it stays at 0 instead of going
        // negative.
        const int days = std::max(kBeginnerLogins - GetUserLoginCount(), 0);
        // Whole hours, rounded down: 7199 seconds show as 1.
        const int hours = static_cast<int>(GetNextDayRemainingTime()) / 3600;
        self->BeginnerRemainTimeText->text = Terms::Fill("MainScene/MainScene_MIssion_Beginner_RemainTime",
                                                         {{"xx", std::to_string(days)}, {"aa", std::to_string(hours)}});
    });
}

void MissionHandler::SetMission() {
    for (BeginnerMissionDayTab* tab : DayTabs()) tab->LockDayTab(BeginnerDay());
    Fill(*DailyContent, Row, dailybonus_info_list);
    Fill(*AchievementContent, Row, achievements_info_list);
    // Goes through the day's selection, so that the highlighted tab and the page agree. As the day
    // is the same, the scroll position isn't reset.
    SelectBeginnerMissionDayTab(selectedDay);
}

void MissionHandler::SelectBeginnerMissionDayTab(int day) {
    // Compared before selectedDay is overwritten: another day starts at the top, while refilling
    // the same day leaves the position alone.
    if (day != selectedDay) BeginnerContent->SetPosition(kTop);
    selectedDay = day;
    for (BeginnerMissionDayTab* tab : DayTabs()) tab->SetIsSelectTab(tab->Day == day);
    std::vector<BeginnerMission> ofDay;
    std::ranges::copy_if(beginnerbonus_info_list, std::back_inserter(ofDay),
                         [day](const BeginnerMission& mission) { return mission.Day() == day; });
    Fill(*BeginnerContent, Row, ofDay);
}

void MissionHandler::ShowDots() {
    // Days that are open count, whichever of them the player looks at.
    const auto dots = MissionDots::Of({dailybonus_info_list, starbonus_info_list, starbonus_premium_info_list,
                                       achievements_info_list, beginnerbonus_info_list},
                                      GetPremiumPass(), OpenDay());
    Show(BlackMask_DailyMissionFull, dots.isDayFull);
    // OpenOn hides the beginner tab once IsBeginner is false, so its dot no longer counts here;
    // otherwise the player would be sent to look for a tab that isn't shown.
    Show(MissionRedPoint, dots.daily || dots.achievement || (dots.beginner && IsBeginner()));
    Show(BeginnerRedPoint, dots.beginner);
    for (MissionTab* tab : Tabs()) {
        const MissionTabState state = tab->MissionTabState;
        Show(tab->RedPoint, state == MissionTabState::Daily         ? dots.daily
                            : state == MissionTabState::Achievement ? dots.achievement
                                                                    : dots.beginner);
    }
    // Days count from 1 and the entries from 0: day 7 reads entry 6. A tab whose Day has no entry
    // makes at() throw.
    for (BeginnerMissionDayTab* tab : DayTabs())
        Show(tab->RedPoint, dots.days.at(static_cast<std::size_t>(tab->Day - 1)));
}

void MissionHandler::Btn_OpenPremiumPass() {
    PremiumPopup::Open();
}

void MissionHandler::Btn_CloseBag() {
    Hide(MissionBag);
    if (flyingStars) flyingStars->Object().Destroy();
    // If the review dialog opens, BagClosed waits: OnStart has subscribed to the dialog's Closed
    // and raises the event from there. Listeners thus hear of it after the dialog, not while it is
    // open.
    if (ReviewManager && UIReviewManager::IsTimeToAsk())
        ReviewManager->ShowReviewDialog();
    else
        BagClosed().Raise();
}

Event<>& MissionHandler::BagClosed() {
    // Created at the first call and shared, so one can subscribe before any MissionHandler exists.
    static Event<> closed;
    return closed;
}
