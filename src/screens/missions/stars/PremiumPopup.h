#pragma once

#include <string>
#include <vector>

#include "missions/records/Mission.h"
#include "platform/assets/Templates.h"
#include "platform/ui/ScrollView.h"

class StarBonusItem;

/// The rewards for the day's stars: an ordinary one for each step, and beside it that of the premium pass.
class PremiumPopup : public Component {
public:
    TemplateName Row;
    Ref<ScrollView> Content;
    /// The last step is always in sight.
    Ref<StarBonusItem> Last;
    Ref<SceneObject> GetAllBtn;
    Ref<SceneObject> BuyPremiumPassBtn;

    static void Open();

    void OnStart() override;

    /// After the stars or the pass have changed.
    void ResetStarBonus();

    void Btn_GetAllRewardItem();
    void Btn_BuyPremiumPass();
    void Btn_ClosePopup();

private:
    void ScrollToStars();
};

/// What claiming everything asks the server for: "201,202,221".
std::string ClaimableStarRewards(const std::vector<Mission>& steps, const std::vector<Mission>& premiumSteps,
                                 bool hasPremiumPass);
