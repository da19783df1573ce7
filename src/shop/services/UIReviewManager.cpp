/*
 * Leads the player through a rating popup of three dialogs over a shared background. ShowOnly
 * makes the switch between them, so no two are shown together. The paths that end the popup go
 * through ClosePopup, which hides it and then raises Closed.
 */
#include "shop/services/UIReviewManager.h"

#include "core/state/Values.h"
#include "net/SupportPage.h"
#include "platform/services/Review.h"

SCENE_COMPONENT(UIReviewManager, bg, review_dialog_01, review_dialog_02, review_dialog_03, Btn_GotoDialog_02,
                Btn_GotoDialog_03, Btn_dialog02_Review, Btn_dialog02_Later, Btn_dialog03_Report, Btn_dialog03_Later)

namespace {

constexpr int kLogins = 3;
constexpr float kThanksSeconds = 2;

}  // namespace

bool UIReviewManager::IsTimeToAsk() {
    return DataStorageHandler::GetUserLoginCount() >= kLogins && !DataStorageHandler::GetInAppReviewCompleted();
}

void UIReviewManager::ShowOnly(const SceneObject* dialog) {
    bg->SetShown(dialog != nullptr);
    // With null no dialog matches, so the three are hidden along with the background.
    for (const auto& each : {review_dialog_01, review_dialog_02, review_dialog_03}) each->SetShown(each == dialog);
}

void UIReviewManager::ShowReviewDialog() {
    ShowOnly(review_dialog_01.Get());
    // Marked when shown, not when answered: a player who quits at the first dialog isn't asked
    // again.
    DataStorageHandler::SetInAppReviewCompleted();
}

void UIReviewManager::Btn_GotoDialog_02() {
    ShowOnly(review_dialog_02.Get());
}

void UIReviewManager::Btn_GotoDialog_03() {
    ShowOnly(review_dialog_03.Get());
}

void UIReviewManager::Btn_dialog02_Review() {
    // The answers arrive later, so the callbacks hold a Ref instead of a bare this, and it is
    // tested before the timer starts. If the request or the launch fails, the dialog stays open
    // and can be left by its other button.
    Review::Request([self = Ref<UIReviewManager>(this)](bool isReady) {
        if (!isReady) return;
        Review::Launch([self](bool isDone) {
            if (isDone && self) self->AfterReal(kThanksSeconds, [self] { self->ClosePopup(); });
        });
    });
}

void UIReviewManager::Btn_dialog03_Report() {
    SupportPage::Open();
    ClosePopup();
}

void UIReviewManager::ClosePopup() {
    ShowOnly(nullptr);
    Closed.Raise();
}
