#pragma once

#include "platform/object/SceneObject.h"

/// Offers to hire a hero of a fighting style and shows what came of it. The heroes themselves come from the shop.
/// No scene has one.
class HireEnemy : public Component {
public:
    Ref<SceneObject> HirePopUp;
    Ref<SceneObject> HireResult;
    Ref<SceneObject> AllEnemy;
    Ref<SceneObject> Buttons;

    void OnStart() override { Btn_ShowButtons(); }

    void Btn_OpenMeleeEnemyPopUp();
    void Btn_OpenSpeedEnemyPopUp();
    void Btn_OpenRandgeEnemyPopUp();
    void Btn_ShowHireResult();
    void Btn_ShowAllEnemy();
    void Btn_ShowButtons();

private:
    void Offer(const char* style);
};
