/*
 * Lists the day's star rewards with their premium counterparts and claims them all in one request.
 * ResetStarBonus rebuilds the rows from MissionHandler at the start and after each of its updates.
 * The button's state and the request both come from ClaimableStarRewards, so the button can be
 * pressed just when there is something to ask for.
 */
#include "screens/missions/stars/PremiumPopup.h"

#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Values.h"
#include "platform/text/Numbers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/stars/StarBonusItem.h"
#include "screens/shop/PremiumPassinfo.h"

SCENE_COMPONENT(PremiumPopup, Row, Content, Last, GetAllBtn, BuyPremiumPassBtn, Btn_GetAllRewardItem,
                Btn_BuyPremiumPass, Btn_ClosePopup)

std::string ClaimableStarRewards(const std::vector<Mission>& steps, const std::vector<Mission>& premiumSteps,
                                 bool hasPremiumPass) {
    // Ordinary rewards come first, then premium ones. If 201 and 221 are claimable and 221 is a
    // premium reward, a player without the pass asks for 201 alone.
    std::vector<int> ids;
    const auto add = [&ids](const std::vector<Mission>& list) {
        for (const Mission& step : list)
            if (step.GetCheck == RewardGetCheck::Claimable) ids.push_back(step.BonusID);
    };
    add(steps);
    if (hasPremiumPass) add(premiumSteps);
    return Numbers::List(ids);
}

void PremiumPopup::Open() {
    SceneObject& popup = Templates::Create("star-rewards", *PopUpManager::Instance()->TargetCanvas);
    PopupMotion::Open(*popup.FindBelow("Window"));
}

void PremiumPopup::OnStart() {
    MissionHandler* missions = MissionHandler::Instance();
    if (!missions) return;
    missions->Updated.Subscribe(*this, [this] { ResetStarBonus(); });
    ResetStarBonus();
}

void PremiumPopup::ResetStarBonus() {
    const MissionHandler& missions = *MissionHandler::Instance();
    const auto& steps = missions.starbonus_info_list;
    const auto& premium = missions.starbonus_premium_info_list;
    const bool hasPass = DataStorageHandler::GetPremiumPass();
    // Clears only the scrolled rows. Last is a fixed row outside them and is filled anew each
    // time.
    Content->content->DestroyChildren();
    Last->Object().SetShown(!steps.empty());
    for (std::size_t i = 0; i < steps.size(); ++i) {
        const bool isLast = i + 1 == steps.size();
        StarBonusItem& row = isLast ? *Last : *Row.Create(*Content->content).Get<StarBonusItem>();
        const Mission& step = steps[i];
        // Marks the step that matches the stars exactly, or the last one if they exceed it. With
        // steps at 10, 20 and 30, 20 stars mark the second, 25 mark none and 35 mark the last.
        row.SetNormal(step, step.NowValue == step.BonusValue || (isLast && step.NowValue > step.BonusValue));
        if (i < premium.size()) row.SetPremium(premium[i], hasPass);
        // The first row has no step before it to be joined to.
        row.Dot->SetShown(i > 0);
    }
    BuyPremiumPassBtn->SetShown(!hasPass);
    GetAllBtn->Get<Button>()->interactable = !ClaimableStarRewards(steps, premium, hasPass).empty();
    ScrollToStars();
}

void PremiumPopup::ScrollToStars() {
    // The rows have just been created and need their places before the view can glide to one.
    Layout::Rebuild(Content->Object());
    // Goes through the rows in order, so the furthest reached one is asked for last. The fixed
    // last row is not among them and needs no scrolling.
    for (StarBonusItem* row : Content->content->GetAllBelow<StarBonusItem>())
        if (row->IsReached()) Content->GlideTo(row->Object());
}

void PremiumPopup::Btn_GetAllRewardItem() {
    MissionHandler& missions = *MissionHandler::Instance();
    // Collected again at the tap, from the lists and the pass as they are now.
    const std::string ids = ClaimableStarRewards(missions.starbonus_info_list, missions.starbonus_premium_info_list,
                                                 DataStorageHandler::GetPremiumPass());
    if (!ids.empty()) missions.PHP_SetMissionInfo(BonusType::Mission, ids);
}

void PremiumPopup::Btn_BuyPremiumPass() {
    PremiumPassinfo::Open();
}

void PremiumPopup::Btn_ClosePopup() {
    Object().SetShown(false);
    Object().Destroy();
}
