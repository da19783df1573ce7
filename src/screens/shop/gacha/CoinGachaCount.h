#pragma once

#include <vector>

#include "core/SingletonTool.h"
#include "missions/records/MainMission.h"
#include "platform/draw/Text.h"
#include "rewards/Grant.h"

class GachaLevelUpPopup;
class Slider;

/// The level of the Book of Summoning, which rises with the number of draws, and the rewards for completed levels.
/// After the last level it counts the draws to the next guaranteed one.
class CoinGachaCount : public SingletonTool<CoinGachaCount> {
public:
    std::vector<MainMission> gachabonus_info_list;
    int GachaLevel = 1;
    int GachaCount = 0;
    int NowLevelGachaTargetCount = 0;
    /// Diamonds for a missing ticket.
    int GachaCost = 300;

    Ref<Text> GachaLevelText;
    Ref<SceneObject> GachaLevelBar;
    Ref<Slider> GachaCountBarImage;
    Ref<Text> GachaCountBarText;
    Ref<SceneObject> GuaranteedGachaButtomBG;
    Ref<Text> GuaranteedGachaCountText;
    /// Completed levels are rewarded once the player has looked into the book; until then this leads him to it.
    Ref<SceneObject> RewardDot;
    /// Keeps the player from leaving between the steps of a reward.
    Ref<SceneObject> BlackScreen;
    Ref<SceneObject> LevelUpTreasureBox;
    Ref<GachaLevelUpPopup> LevelUpPopup;

    void OnStart() override;

    void PHP_GetGachaMissionInfo();
    void ShowGachaCountInfo();
    void Btn_OpenGachaRarePopup();

private:
    void SetGachaCountBar();
    void SetGachaCost();
    void ShowRewardDot();
    /// One completed level after the other, each with its chest, its rewards and its page of the book.
    void ClaimNextBonus();
    void SetClaiming(bool claiming);
    Routine OpenTreasureBox(Grant grant, int newLevel);

    bool isClaiming = false;
};
