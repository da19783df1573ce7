#pragma once

#include "core/ItemManager.h"
#include "core/SingletonTool.h"

/// The scene of the player's monsters: who fights in the main battle, and who waits in the bag. To place a monster, the
/// player picks one of the places of the floor that is shown.
class MonsterInfoSceneManager : public SingletonTool<MonsterInfoSceneManager> {
public:
    Ref<SceneObject> CancelSummoningBtn;
    Ref<SceneObject> QuickDeleteBtn;
    /// Covers everything but the team.
    Ref<SceneObject> AvoidToTouch;
    /// A child for each place of a floor; those that the room doesn't have stay hidden.
    Ref<SceneObject> TeamDeploymentButtons;

    /// The monster that gets a place.
    ItemManager::Monster MonsterItem;

    void OnStart() override;

    /// After any change of who is there and who is placed.
    static void ShowMonsters();

    void ActivateTeamDeploymentMode(ItemManager::Monster monster);
    /// The place counts from 1.
    void Btn_TeamDeployment(int index);
    void DisbandMonster(const ::MonsterItem& monster);
    void Btn_CancelTeamDeploymentMode();

private:
    void SetDeploying(bool on);
    /// Stores the layout of the floor that is shown and sends it.
    void StoreLayout(const std::string& layout);
};
