/*
 * Leads from the style buttons to a question, and from a yes to the result, by showing and hiding
 * scene objects. OnStart begins with the buttons, and Btn_ShowButtons is the way back from both
 * the result and the full list. Nothing is hired or paid for here.
 */
#include "modes/attack/HireEnemy.h"

#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "flow/Shown.h"

SCENE_COMPONENT(HireEnemy, HirePopUp, HireResult, AllEnemy, Buttons, Btn_OpenMeleeEnemyPopUp, Btn_OpenSpeedEnemyPopUp,
                Btn_OpenRandgeEnemyPopUp, Btn_ShowHireResult, Btn_ShowAllEnemy, Btn_ShowButtons)

void HireEnemy::Offer(const char* style) {
    PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->BattleScenePopUp(
        fmt::format("{}属性の英雄を\nランダムで雇います", style), "英雄を雇いますか?", [this] {
            Btn_ShowHireResult();
            PopUpManager::Instance()->Btn_ClosePopUp();
        }));
}

void HireEnemy::Btn_OpenMeleeEnemyPopUp() {
    Offer("近");
}
void HireEnemy::Btn_OpenSpeedEnemyPopUp() {
    Offer("速");
}
void HireEnemy::Btn_OpenRandgeEnemyPopUp() {
    Offer("遠");
}

void HireEnemy::Btn_ShowHireResult() {
    Hide(Buttons);
    Hide(HirePopUp);
    Show(HireResult);
}

// Buttons stays as it was, hidden if the result was shown before.
void HireEnemy::Btn_ShowAllEnemy() {
    Show(AllEnemy);
    Hide(HireResult);
}

void HireEnemy::Btn_ShowButtons() {
    Show(Buttons);
    Hide(HireResult);
    Hide(AllEnemy);
}
