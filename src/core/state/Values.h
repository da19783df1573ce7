/*
 * Declares the accessors through which the rest of the program reads and writes the player's
 * state, each bound to a key in the store. An entry names its reader, its writer and its key; a
 * STORED_STEP gives just one name, from which its functions get theirs, as HasUnlockPvP gives
 * SetHasUnlockPvP. The key ties an entry to what is already saved, so a changed key no longer
 * finds the old value, even where only its spelling changes. Two entries with the same key would
 * share one value. Writers of steps and of STORED_ONCE entries take no argument, and other code
 * relies on this when it keeps them as plain function pointers.
 */
#pragma once

#include "core/state/Accessors.h"

/// The plain values of the player's state, one key each.
namespace DataStorageHandler {

// Account and settings
STORED_TEXT(GetUserID, SetUserID, "UserInfo.UserID")
STORED_TEXT(GetUserUUID, SetUserUUID, "UserInfo.UserUUID")
STORED_FLAG(GetUserHasRegistered, SetUserHasRegistered, "UserInfo.Registered")
/// Its deletion was asked for. The next start finishes what the program's end breaks off.
STORED_SWITCH(GetIsAccountLeaving, SetIsAccountLeaving, "UserInfo.IsLeaving")
STORED_TEXT(GetUserName, SetUserName, "UserInfo.UserName")
STORED_INT(GetUserLoginCount, SetUserLoginCount, "UserInfo.UserLoginCount")
STORED_TEXT(GetUserLastLoginTime, SetUserLastLoginTime, "UserInfo.UserLastLoginTime")
STORED_SWITCH(GetBgmSwitch, SetBgmSwitch, "UserInfo.BgmSwitch")
STORED_SWITCH(GetSoundSwitch, SetSoundSwitch, "UserInfo.SoundSwitch")
STORED_ONCE(GetInAppReviewCompleted, SetInAppReviewCompleted, "UserInfo.InAppReviewCompleted")
STORED_FLOAT(GetStaticAppversion, SetStaticAppversion, "AppVersion.Static")
STORED_TEXT(GetDynamicAppversion, SetDynamicAppversion, "AppVersion.Dynamic")

// Seconds from the last server time
STORED_FLOAT(GetGachaAdsRemainingTime, SetGachaAdsRemainingTime, "UserInfo.GachaAdsRemainingTime")
STORED_FLOAT(GetNextDayRemainingTime, SetNextDayRemainingTime, "UserInfo.NextDayRemainingTime")

// Steps: the start
STORED_STEP(HasPlayerChosenInitialMonster)
STORED_STEP(HasBeginningThreeMonster)
STORED_STEP(HasTutorialOver)
STORED_STEP(HasBossBattleTutorialOver)

// Steps: unlocked features
STORED_STEP(HasUnlockDruvanScene)
STORED_STEP(HasUnlockMonsterScene)
STORED_STEP(HasUnlockBattleScene)
STORED_STEP(HasUnlockOnlineMode)
STORED_STEP(HasUnlockChallengeMode)
STORED_STEP(HasUnlockPatrolMode)
STORED_STEP(HasUnlockHeadHunting)
STORED_STEP(HasUnlockRobbery)
STORED_STEP(HasUnlockMarket)
STORED_STEP(HasUnlockPvP)
STORED_STEP(HasUnlockTrialChallenge)
STORED_STEP(HasUnlockTrap)
STORED_STEP(HasUnlockFloor1)
STORED_STEP(HasUnlockFloor2)
STORED_STEP(HasUnlockTalent)
STORED_STEP(HasUnlockDruvanCloth)
STORED_STEP(HasCanPlayHeadHunting)

// Steps: guided tours that are over
STORED_STEP(HasMonsterLevelingUpTutorialOver)
STORED_STEP(HasPutMoreMonsterTutorial)
STORED_STEP(HasDeleteMonsterTurtorialOver)
STORED_STEP(HasMonsterSkillLevelupTurtorialOver)
STORED_STEP(HasGoToDiamondTurtorialOver)
STORED_STEP(HasFromDiamondSceneToMainScene)
STORED_STEP(HasMoveMonsterTurtorialOver)
STORED_STEP(HasTrapTurtorialOver)
STORED_STEP(HasFloor1TurtorialOver)
STORED_STEP(HasFloor2TurtorialOver)
STORED_STEP(HasTreasureTutorialOver)
STORED_STEP(HasBlackMarketTurtorialOver)
STORED_STEP(HasHeadHuntingChooseEnemyOver)
STORED_STEP(HasFirstClickMainMission)

// Steps: introductions that were seen
STORED_STEP(HasCoinGachaIntro)
STORED_STEP(HasCoinGachaLevelIntro)
STORED_STEP(HasDiamondGachaIntro)
STORED_FLAG(GetHasPatrolIntroOver, SetHasPatrolIntroOver, "UserInfo.HasPatrolTurtorialOver")
STORED_STEP(HasOnlineModeIntroOver)
STORED_STEP(HasRobberyIntroOver)
STORED_STEP(HasHeadHuntingIntroOver)
STORED_STEP(HasPvPIntroOver)
STORED_STEP(HasChallengeModeIntroOver)
STORED_STEP(HasTalentIntroOver)

// Steps: things that happen once
STORED_STEP(HasAfterRobberyFirstStageLose)
STORED_STEP(HasDidTenGacha)

// Today; each new game day begins them anew
STORED_SWITCH(GetHasShowExtraTutorial, SetHasShowExtraTutorial, "UserInfo.HasShowExtraTutorial")
STORED_SWITCH(GetHasShowExtraMonsterDeleteTutorial, SetHasShowExtraMonsterDeleteTutorial,
              "UserInfo.HasShowExtraMonsterDeleteTutorial")
STORED_SWITCH(GetHasShowTodayPvPRevengePopup, SetHasShowTodayPvPRevengePopup, "UserInfo.HasShowTodayPvPRevengePopup")
STORED_INT(GetMainBattleLoseCount, SetMainBattleLoseCount, "MainBattleLoseCount")
STORED_INT(GetLifeAdsQuantity, SetLifeAdsQuantity, "AdsQuantity.Life")
STORED_INT(GetLifeDiamondQuantity, SetLifeDiamondQuantity, "AdsQuantity.Life_Diamond")
STORED_INT(GetHasDailyQuickPatrol, SetHasDailyQuickPatrol, "AdsQuantity.DailyQuickPatrol")
STORED_INT(GetUseLifeToQuickPatrolQuantity, SetUseLifeToQuickPatrolQuantity, "UseLifeToQuickPatrolQuantity")
STORED_INT(GetDailyGachaCount, SetDailyGachaCount, "AdsQuantity.Gacha")
STORED_INT(GetDailyFreeDiamondCount, SetDailyFreeDiamondCount, "AdsQuantity.FreeDiamond")
STORED_INT(GetDailyFreeCoinCount, SetDailyFreeCoinCount, "AdsQuantity.FreeCoin")
STORED_SWITCH(GetGachaIsCoolDown, SetGachaIsCoolDown, "AdsQuantity.IsGachaCoolDown")
STORED_TEXT(GetFirstGachaTime, SetFirstGachaTime, "AdsQuantity.FirstGachaTime")
STORED_INT(GetPvPAdsQuantity, SetPvPAdsQuantity, "AdsQuantity.PvPAdsQuantity")
STORED_INT(GetPvPFreeRefreshCount, SetPvPFreeRefreshCount, "pvp_free_refresh_count")
STORED_INT(GetTrialChallengeCount, SetTrialChallengeCount, "TrialChallengeCount")
STORED_NOT_ZERO(GetTodayTrialHasUseAdsChallenge, SetTodayTrialHasUseAdsChallenge, "TodayTrialHasUseAdsChallenge")
STORED_NOT_ZERO(GetTodayHasCallSetTrialStagePHP, SetTodayHasCallSetTrialStagePHP, "TodayHasCallSetTrialStagePHP")

// What the player owns
STORED_INT(GetCurrencyCoin, SetCurrencyCoin, "Currency.Coin")
STORED_INT(GetCurrencyDiamond, SetCurrencyDiamond, "Currency.Diamond")
STORED_INT(GetMaxBagNumCount, SetMaxBagNumCount, "BagNum.Max")
STORED_NOT_ZERO(GetPremiumPass, SetPremiumPass, "PremiumPass")
STORED_TEXT(GetPremiumPassLimitDateString, SetPremiumPassLimitDateString, "PremiumPassLimitDateString")
/// Whole days to the pass's end; negative when it is over.
STORED_INT(GetPremiumPassLimitDate, SetPremiumPassLimitDate, "PremiumPassLimitDate")

// The ruler
STORED_INT(GetDruvanLevel, SetDruvanLevel, "GameProgress.DruvanLevel")
STORED_INT(GetDruvanExp, SetDruvanExp, "GameProgress.DruvanExp")
STORED_INT(GetDruvanTotalExp, SetDruvanTotalExp, "GameProgress.DruvanTotalExp")
STORED_INT(GetKingCostumeId, SetKingCostumeId, "KingCostumeID")
STORED_INT(GetTalentAttackLevel, SetTalentAttackLevel, "Talent.Attack")
STORED_INT(GetTalentDefenceLevel, SetTalentDefenceLevel, "Talent.Defence")
STORED_INT(GetTalentHealthPointLevel, SetTalentHealthPointLevel, "Talent.HealthPoint")
STORED_INT(GetTalentEvasionLevel, SetTalentEvasionLevel, "Talent.Evasion")
STORED_INT(GetTalentCriticalRateLevel, SetTalentCriticalRateLevel, "Talent.CriticalRate")
STORED_INT(GetTalentCriticalDamageLevel, SetTalentCriticalDamageLevel, "Talent.CriticalDamage")
STORED_ONCE(GetLevel20HasAddViewCount, SetLevel20HasAddViewCount, "Level20HasAddViewCount")
STORED_ONCE(GetLevel30HasAddViewCount, SetLevel30HasAddViewCount, "Level30HasAddViewCount")
STORED_ONCE(GetLevel40HasAddViewCount, SetLevel40HasAddViewCount, "Level40HasAddViewCount")

// Battles
/// The next stage of the main battle.
STORED_INT(GetBossBattleStageNo, SetBossBattleStageNo, "GameProgress.BossBattleStageNo")
STORED_INT(GetDifficultyAdjustmentLevel, SetDifficultyAdjustmentLevel, "DifficultyAdjustmentLevel")
STORED_INT(GetPatrolMonsterIndex, SetPatrolMonsterIndex, "PatrolMonsterIndex")

// The opponent whose dungeon is attacked
STORED_TEXT(GetPvPModeUserID, SetPvPModeUserID, "pvp_user_id")
STORED_INT(GetPvPAttackFloorNo, SetPvPAttackFloorNo, "PvPAttackFloorNo")
STORED_INT(GetPvPUserMaxFloor, SetPvPUserMaxFloor, "PvPUserMaxFloor")
STORED_INT(GetPvPAttackFlag, SetPvPAttackFlag, "PvPAttackFlag")
STORED_INT(GetPvPKingCostumeId, SetPvPKingCostumeId, "pvp_king_costume")
STORED_TEXT(GetPvPEquipTreasure, SetPvPEquipTreasure, "pvp_room_equip_teasure")
STORED_INT(GetPvPUseDiamondAddEnemyQuantity, SetPvPUseDiamondAddEnemyQuantity, "PvPUseDiamondAddEnemy")

// Drawing monsters
STORED_INT(GetGachaLevel, SetGachaLevel, "Gacha.Level")
/// Draws at the present level.
STORED_INT(GetGachaCount, SetGachaCount, "Gacha.ThisLevelCount")
STORED_INT(GetGuaranteedGachaCount, SetGuaranteedGachaCount, "Gacha.GuaranteedGachaCount")
STORED_INT(GetTotalDiamondGachaCount, SetTotalDiamondGachaCount, "Gacha.TotalDiamondCount")
STORED_INT(GetTotalCoinGachaCount, SetTotalCoinGachaCount, "Gacha.TotalCoinCount")

/// Items that the player has not looked at yet: their numbers with "," between them.
STORED_TEXT(GetAddItmeInfo, SetAddItemInfo, "AddItemInfoId")

/// The treasures in the rooms: six numbers with "," between them, left and right of each floor; 0 for none.
STORED_TEXT(GetEquipTreasure, SetEquipTreasure, "EquipTreasure")

/// Where a step or a setting with that name is stored.
inline std::string GetUserInfoKey(std::string_view name) {
    // "BgmSwitch" becomes "UserInfo.BgmSwitch", the key given to that setting above. The name has
    // to be the part of the key after the dot, which isn't always the accessor's name:
    // GetHasPatrolIntroOver reads "UserInfo.HasPatrolTurtorialOver", so "HasPatrolIntroOver" would
    // lead to another key. Entries outside "UserInfo.", such as "Currency.Coin", can't be reached
    // this way. The view is copied into a string first because a literal and a string can be
    // joined with +, and the result then owns its text and may outlive the name.
    return "UserInfo." + std::string(name);
}

}  // namespace DataStorageHandler
