#pragma once

#include <functional>

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// After a lost raid: some heroes go in again for a video or for diamonds, each once a floor.
class EnemyAllDiePopup : public Component {
public:
    Ref<SceneObject> Content;
    Ref<SceneObject> AdsButton;
    Ref<Text> AdsBtnText;
    Ref<SceneObject> DiamondButton;
    /// Nothing is left to offer.
    Ref<SceneObject> CannotAddEnemy;

    /// `declined` runs when the player closes it.
    void Open(std::function<void()> declined);

    void Btn_AdsToAddEnemy();
    void Btn_CostDiamondToAddEnemy();
    void Btn_ClosePopup();

private:
    void SetButtons();
    void Continue();

    std::function<void()> ButtonClickEvent;
    /// A video was watched, and the server doesn't know yet.
    bool isPaying = false;
};
