#pragma once

#include "core/SingletonTool.h"
#include "heroes/HeroTeamMode.h"
#include "platform/assets/Templates.h"
#include "platform/ui/ScrollView.h"

class EnemyBag_EnemySlot;
class EnemyTeam;

/// The editor of the hero team: three rows of five, the bag from which a row is filled, and the templates that fill
/// all of them. The team is stored after every change for the battle it is made for.
class EnemyBagManager : public SingletonTool<EnemyBagManager> {
public:
    /// Front, middle and back.
    std::vector<Ref<EnemyTeam>> Rows;
    /// Grows while the bag is open.
    Ref<SceneObject> EditTeamBG;
    Ref<SceneObject> EditTeamUI;
    Ref<SceneObject> TemplateUI;
    Ref<SceneObject> EnemyBag;
    TemplateName EnemySlot;
    Ref<SceneObject> EnemyBagContent;
    Ref<ScrollView> EnemyBagContent_ScrollRect;
    Ref<SceneObject> BuyEnemyPopup;
    // Either of them, as the bag is closed or open.
    Ref<SceneObject> RowButtons;
    Ref<SceneObject> BagButtons;

    /// The team: fifteen numbers from front to back, 0 for an empty place.
    std::vector<int> EnemyNos;
    /// The template that was chosen last.
    ::TemplateState TemplateState{};

    void OnStart() override;

    bool HasHeroes() const;
    /// The row for which the bag is open, or none.
    const EnemyTeam* EditedRow() const { return editedRow.Get(); }
    /// Heroes of a kind in all rows.
    int Placed(int enemyNo) const;
    /// In the row that is being filled.
    void ChangeRow(int enemyNo, int change);
    void RemoveEnemy(int enemyNo);

    /// The rows of the battle for which the team was last stored.
    void GetHeadHuntingEnemyTeam();
    void ApplyTemplate(::TemplateState chosen);
    /// Closes bag and templates.
    void ShowRows();

    void Btn_OpenEnemyBag(int team_no);
    void Btn_CloseEnemyBag();
    void Btn_SearchEnemyCharacterType(int characterType);
    void Btn_OpenTemplate();
    void Btn_CloseTemplate();
    void Btn_GoToBuyEnemy();
    void Btn_CloseBuyEnemyPopup();

private:
    void LoadItemsFromPlayerPref();
    void SetEnemySlot();
    void DestroyBagContent();
    void AddChooseEnemy();
    void Show(TeamView view);

    TeamTemplates::Heroes AllEnemyBaseData;   // one entry for each hero
    TeamTemplates::Heroes EnemyBaseDataList;  // one for each kind
    std::vector<Ref<EnemyBag_EnemySlot>> EnemySlots;
    Ref<EnemyTeam> editedRow;
};
