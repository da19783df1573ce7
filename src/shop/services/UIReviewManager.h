#pragma once

#include "platform/object/Event.h"
#include "platform/object/SceneObject.h"

/// Asks a player who has stayed for a while how he likes the game: once. Who likes it is asked for a rating, who
/// doesn't is led to the support.
class UIReviewManager : public Component {
public:
    Ref<SceneObject> bg;
    Ref<SceneObject> review_dialog_01;
    Ref<SceneObject> review_dialog_02;
    Ref<SceneObject> review_dialog_03;

    /// The player is back in the game, whatever he answered.
    Event<> Closed;

    /// He has been here often enough and was never asked.
    static bool IsTimeToAsk();

    void ShowReviewDialog();
    void Btn_GotoDialog_02();
    void Btn_GotoDialog_03();
    void Btn_dialog02_Review();
    void Btn_dialog02_Later() { ClosePopup(); }
    void Btn_dialog03_Report();
    void Btn_dialog03_Later() { ClosePopup(); }

private:
    void ShowOnly(const SceneObject* dialog);
    void ClosePopup();
};
