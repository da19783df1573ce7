#pragma once

#include <vector>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/object/Event.h"
#include "platform/ui/ScrollView.h"

class BossBattleTeam;
class UpgradeMonsterSlot;
struct MonsterItem;

/// The monsters of the main battle, a page for each floor.
class BossBattleTeamHandler : public SingletonTool<BossBattleTeamHandler> {
public:
    Ref<::ScrollView> ScrollView;
    TemplateName Page;
    TemplateName PageDot;
    Ref<SceneObject> PageDotContent;
    Ref<SceneObject> RightBtn;
    Ref<SceneObject> LeftBtn;
    Ref<Text> FloorName;
    /// Shown on the ruler's floor.
    Ref<SceneObject> DruvanFloorImage;
    Ref<Text> TotalAttackText;

    std::vector<Ref<BossBattleTeam>> BossBattleTeams;
    /// The floor that is shown.
    int PageNum = 0;
    /// Another floor is shown, or the same one after a change.
    Event<const BossBattleTeam&> PageShown;
    Event<UpgradeMonsterSlot&> CardTapped;

    void OnCreate() override;

    /// Makes all pages anew from the stored layouts. The same floor stays in view.
    void SetMainBattleTeam();
    bool IsPlaced(const MonsterItem& monster) const;

    void Btn_NextPage() { GoToPage(PageNum + 1); }
    void Btn_BackPage() { GoToPage(PageNum - 1); }

private:
    void GoToPage(int page);
    void ShowPage();
    /// After a change of any monster: its new strength, and whether a skill can be raised.
    void ShowGrowth();
    void ShowPower();
};
