#pragma once

#include <string_view>

#include "core/SingletonTool.h"

/// Music and effects under the player's two switches. The names are those of assets/tables/sounds.tsv; buttons and clip
/// events use them too.
class SoundBase : public SingletonTool<SoundBase> {
public:
    static constexpr std::string_view BGM_TitleScene = "BGM_TitleScene";
    static constexpr std::string_view BGM_Game = "BGM_Game";
    static constexpr std::string_view BGM_MainBattle = "BGM_MainBattle";
    static constexpr std::string_view BGM_HeadhuntAndRobbery = "BGM_HeadhuntAndRobbery";
    static constexpr std::string_view ButtonClick_01 = "ButtonClick_01";
    static constexpr std::string_view ButtonCancelClick_01 = "ButtonCancelClick_01";
    static constexpr std::string_view MonsterLevelingUp = "MonsterLevelingUp";
    static constexpr std::string_view MonsterBreakThrough = "MonsterBreakThrough";
    static constexpr std::string_view MonsterLevelingUpBarMove = "MonsterLevelingUpBarMove";
    static constexpr std::string_view BuyItem = "BuyItem";
    static constexpr std::string_view GachaTicketInserted = "GachaTicketInserted";
    static constexpr std::string_view GachaMagicCircleShine = "GachaMagicCircleShine";
    static constexpr std::string_view GachaMonsterAppear = "GachaMonsterAppear";
    static constexpr std::string_view GachaAdoptedMarkDisplay = "GachaAdoptedMarkDisplay";
    static constexpr std::string_view SummonBookRankUpChestOpen = "SummonBookRankUpChestOpen";
    static constexpr std::string_view SummonBookRankUpPageTurn = "SummonBookRankUpPageTurn";
    static constexpr std::string_view SummonBookRankUp = "SummonBookRankUp";
    static constexpr std::string_view CoinGetAnimation = "CoinGetAnimation";
    static constexpr std::string_view MonsterOrHeroDeath = "MonsterOrHeroDeath";
    static constexpr std::string_view BossAppearSound = "BossAppearSound";
    static constexpr std::string_view DemonLordDeath = "DemonLordDeath";
    static constexpr std::string_view TrapActivationParalyze = "TrapActivationParalyze";
    static constexpr std::string_view Attack_Arrow = "Attack_Arrow";
    static constexpr std::string_view Attack_Sword = "Attack_Sword";
    static constexpr std::string_view Attack_Magic = "Attack_Magic";
    static constexpr std::string_view Attack_Hit = "Attack_Hit";
    static constexpr std::string_view Attack_Magic_Skill = "Attack_Magic_Skill";
    static constexpr std::string_view ResultScreenVictory = "ResultScreenVictory";
    static constexpr std::string_view ResultScreenDefeat = "ResultScreenDefeat";
    static constexpr std::string_view RewardGet = "RewardGet";
    static constexpr std::string_view DurabilityModeDoorOpenClose = "DurabilityModeDoorOpenClose";
    static constexpr std::string_view BossBattleStartDoorChainSound = "BossBattleStartDoorChainSound";

    /// Volume that the music loses in a second while it fades out.
    float FadeOutSpeed = 1;

    void OnCreate() override;
    void OnFrame() override;

    static void PlaySound(std::string_view sound);
    /// A piece that is playing already goes on as it is. Without music the new piece plays silently, so that it is
    /// heard as soon as the player wants music.
    static void PlayMusic(std::string_view music);
    void SetBGM_FadeOut();

private:
    bool StartFadeOut = false;
};
