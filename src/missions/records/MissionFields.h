#pragma once

/// Which of the server's books a mission stands in; a claim names it.
enum class BonusType { None, Mission, Achievement, MainMission };

enum class RewardGetCheck { Unachieved, Claimable, Claimed };

/// Where a mission is done. The number in the name travels.
enum class SceneID {
    _0_None = 0,
    _10_MainScene = 10,
    _11_MainScene_MainBattlePopup,
    _12_OnlineScene,
    _13_MainScene_PatrolPopup,
    _14_MainScene_ChallengePopup,
    _20_DruvanInfoScene = 20,
    _21_DruvanInfoScene_Treasure,
    _22_DruvanInfoScene_Cloth,
    _23_DruvanInfoScene_Talent,
    _30_MonsterInfoScene = 30,
    _40_BattleScene = 40,
    _41_BattleScene_RobberyStage,
    _42_Battlescene_HeadHuntingStageMap,
    _43_BattleScene_BlackMarket,
    _44_BattleScene_Pvp,
    _50_ShopScene = 50,
    _51_ShopScene_CoinGacha,
    _52_ShopScene_DiamondGacha,
    _53_ShopScene_Trap,
    _54_ShopScene_Item,
    _55_ShopScene_Hero,
    _56_ShopScene_BagSpace,
    _57_ShopScene_Coin,
    _58_ShopScene_Diamond,
    _59_ShopScene_LimitItem,
};
