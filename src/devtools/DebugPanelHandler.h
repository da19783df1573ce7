#pragma once

#include "core/SingletonTool.h"
#include "platform/draw/Text.h"

/// Shows developers what happens in a dungeon, changes its rules and fills their account. It exists only when
/// DeveloperTools are asked for.
class DebugPanelHandler : public SingletonTool<DebugPanelHandler> {
public:
    Ref<SceneObject> DebugPanelObject;
    /// In the order of the switches: monsters' paths, heroes' paths, hard monsters, hard heroes, squares, places.
    std::vector<Ref<Text>> SwitchTexts;
    Ref<Text> ShowTimeScaleText;
    Ref<Text> StageText;
    Ref<Text> IdleLevelText;
    Ref<Text> DifficultyText;

    bool MonsterPath = false;
    bool HeroPath = false;
    bool MonsterDef999 = false;
    bool HeroDef999 = false;
    bool ShowGridSquare = false;
    bool ShowCharacterPositionInfo = false;
    float TimeScale = 1;

    /// With the panel, for the whole run of the program.
    static void CreateIfAsked();

    void OnStart() override;
    void OnFrame() override;

    void Btn_OpenDebugPanel();
    void Btn_CloseDebugPanel();
    /// 0 is the first switch.
    void Btn_Switch(int index);
    void Btn_SetTimeScale();
    void Btn_AddStageNo() { AddStageNo(1); }
    void Btn_SubtractStageNo() { AddStageNo(-1); }
    void Btn_AddIdleLevel();
    void Btn_AddCoin(int coins);
    void Btn_AddDiamond(int diamonds);
    /// Only on this device.
    void Btn_BuyTrap(int trap);
    /// Another floor for the dungeon, while there is room below.
    void Btn_BuyFloor();
    /// To the choice of the first team.
    void Btn_TestScene();
    /// Whatever is announced later is open at once.
    void Btn_OpenAllButtomBar();
    /// Large amounts of everything, from the server.
    void Btn_RapidTest();

private:
    std::array<bool*, 6> Switches();
    void ShowValues();
    void PushHeroes();
    void AddStageNo(int change);
    Routine GiveCurrencies(int coins, int diamonds);
    Routine GiveItem(int item, int quantity);
    Routine DigFloor();
    Routine FillAccount();
};
