#pragma once

#include "platform/assets/Templates.h"

/// The shop's diamonds in a window of their own, where leaving for the shop would cost the player his battle.
class DiamondOffers : public Component {
public:
    Ref<SceneObject> Window;
    Ref<SceneObject> Cards;
    TemplateName Card;

    static void Open();

    void OnCreate() override;

    void Btn_Close();

private:
    void ShowCards();
};
