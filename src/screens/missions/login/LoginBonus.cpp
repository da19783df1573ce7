/*
 * Shows the calendar of login gifts and claims what waits in it through MissionHandler, whose
 * login list must be there first. When the calendar opens by itself CloseBtn is hidden, and
 * Btn_ClosePopup takes that as the sign to claim instead of closing. The answer to the claim
 * brings the button back.
 */
#include "screens/missions/login/LoginBonus.h"

#include "core/popups/PopupMotion.h"
#include "core/state/Values.h"
#include "platform/text/Numbers.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/login/LoginDay.h"

SCENE_COMPONENT(LoginBonus, LoginBonusPopup, LoginBonusBG, TitleImage, CloseBtn, Days, OpenLoginPopup, Btn_GetBonusItem,
                Btn_ClosePopup)

using namespace DataStorageHandler;

namespace {

constexpr int kBeginnerDays = 7;
constexpr float kBlockSeconds = 0.5f;

}  // namespace

void LoginBonus::ShowPopup() {
    // A login count of 7 still belongs to the first week, 8 no longer does.
    const bool isBeginner = GetUserLoginCount() <= kBeginnerDays;
    TitleImage->term = isBeginner ? "LoginBonus/FirstWeek" : "LoginBonus/Week";
    LoginBonusPopup->SetShown(true);
    PopupMotion::Open(*LoginBonusBG);
    SetBonusInfo();
}

void LoginBonus::OpenLoginPopup() {
    ShowPopup();
    CloseBtn->SetShown(true);
}

void LoginBonus::OpenPopup() {
    if (!MissionLists::HasClaimable(MissionHandler::Instance()->loginbonus_info_list)) return;
    // Whoever is about to tap something in the main scene shouldn't hit the calendar.
    SceneObject& blocker = *MissionHandler::Instance()->AvoidToTouch;
    blocker.SetShown(true);
    AfterReal(kBlockSeconds, [this, &blocker] {
        blocker.SetShown(false);
        ShowPopup();
        CloseBtn->SetShown(false);
        // Makes Btn_ClosePopup lead on to the beginner's bag or raise BagClosed.
        is_today_frist_login = true;
    });
}

void LoginBonus::SetBonusInfo() {
    const auto& missions = MissionHandler::Instance()->loginbonus_info_list;
    const auto days = Days->GetAllBelow<LoginDay>();
    // The shorter list sets the limit: with 7 days and 5 missions the last two days stay as they
    // were.
    for (std::size_t i = 0; i < std::min(days.size(), missions.size()); ++i) days[i]->SetLoginDaysInfo(missions[i]);
}

// Reads the days as last drawn, so SetBonusInfo has to follow a claim, or the same numbers would
// be sent again.
std::string LoginBonus::DaysBonusIds() const {
    std::vector<int> ids;
    for (const LoginDay* day : Days->GetAllBelow<LoginDay>())
        if (day->Mission.GetCheck == RewardGetCheck::Claimable) ids.push_back(day->Mission.BonusID);
    return Numbers::List(ids);
}

void LoginBonus::Btn_GetBonusItem() {
    const std::string ids = DaysBonusIds();
    if (ids.empty()) return;
    // Passed for success and refusal, so that either answer lets the player close the calendar.
    const auto release = [this] {
        SetBonusInfo();
        CloseBtn->SetShown(true);
    };
    MissionHandler::Instance()->PHP_SetMissionInfo(BonusType::Mission, ids, release, release);
}

void LoginBonus::Btn_ClosePopup() {
    if (!CloseBtn->IsShown()) return Btn_GetBonusItem();  // today's gift comes first
    PopupMotion::Close(*LoginBonusBG, [this] {
        LoginBonusPopup->SetShown(false);
        if (!is_today_frist_login) return;
        if (GetUserLoginCount() <= kBeginnerDays)
            MissionHandler::Instance()->Btn_OpenBeginnerBag();
        else
            MissionHandler::BagClosed().Raise();
    });
}
