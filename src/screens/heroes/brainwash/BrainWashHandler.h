#pragma once

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/ui/ScrollView.h"

class EnemySlot;
class FiveStarMonsterScrollBar;

/// The brainwashing screen: a five-star monster takes captive heroes under its care.
class BrainWashHandler : public SingletonTool<BrainWashHandler> {
public:
    Ref<FiveStarMonsterScrollBar> Washers;
    // About the monster in the middle.
    Ref<SceneObject> KnownWasher;  ///< all that is told of it
    Ref<Text> MonsterName;
    Ref<Text> Effect;
    Ref<Text> Times;
    Ref<SceneObject> Model;
    Ref<SceneObject> NoMonster_QuestionImage;
    Ref<SceneObject> AllSelectButton;
    Ref<SceneObject> StartButton;
    TemplateName Slot;
    // The lists of the two tabs.
    Ref<ScrollView> NoBrainWashContent;
    Ref<ScrollView> BrainWashedContent;

    void OnStart() override;

    void Btn_NoBrainWash() { ShowTab(NoBrainWashContent); }
    void Btn_BrainWashed();
    void Btn_AllSelect();
    void Btn_StartBrainWash();
    void Btn_BackToBattleScene();

private:
    /// A slot for each hero that the player holds, under the tab where it belongs.
    void SetSlots();
    void SetMonsterInfo();
    void ShowTab(const Ref<ScrollView>& tab);

    std::vector<Ref<EnemySlot>> enemySlots;  // not brainwashed when the screen was opened
};
