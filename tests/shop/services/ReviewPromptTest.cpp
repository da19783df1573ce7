/*
 * Follows the review prompt from the question whether it is due to the end of its two ways. A
 * complaint opens the support page and closes the prompt at once, while a rating closes it only
 * after a pause. The fixture makes the prompt from its template and notes the Closed event in
 * isClosed.
 */
#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "net/URLCommon.h"
#include "platform/assets/Templates.h"
#include "platform/services/Device.h"
#include "shop/services/UIReviewManager.h"

using namespace DataStorageHandler;

namespace {

class ReviewPrompt : public GameTest {
protected:
    ReviewPrompt() {
        prompt = Templates::Create("review-prompt", Scenes::Root()).Get<UIReviewManager>();
        prompt->Closed.Subscribe(*prompt, [this] { isClosed = true; });
    }
    // A test's browser refers to local variables of that test, so it must not outlive it.
    ~ReviewPrompt() override { Device::SetBrowser({}); }

    Ref<UIReviewManager> prompt;
    bool isClosed = false;
};

}  // namespace

TEST_F(ReviewPrompt, IsOfferedOnceFromTheThirdLoginOn) {
    SetUserLoginCount(2);
    EXPECT_FALSE(UIReviewManager::IsTimeToAsk());
    SetUserLoginCount(3);
    ASSERT_TRUE(UIReviewManager::IsTimeToAsk());
    // Being shown is enough to count as asked; no answer is needed.
    prompt->ShowReviewDialog();
    EXPECT_FALSE(UIReviewManager::IsTimeToAsk());
}

TEST_F(ReviewPrompt, ComplaintsGoToTheSupport) {
    std::string page;
    Device::SetBrowser([&](const std::string& address) { return !(page = address).empty(); });
    URLCommon::SetBaseAddress("http://localhost");
    SetUserID("3b9ac9ff");
    prompt->ShowReviewDialog();
    prompt->Btn_GotoDialog_03();
    EXPECT_FALSE(prompt->review_dialog_01->IsShown());
    EXPECT_TRUE(prompt->review_dialog_03->IsShown());
    prompt->Btn_dialog03_Report();
    EXPECT_TRUE(page.ends_with("/support/?user_id=3b9ac9ff")) << page;
    EXPECT_TRUE(isClosed);
    EXPECT_FALSE(prompt->bg->IsShown());
}

TEST_F(ReviewPrompt, ARatingEndsItAfterAMoment) {
    prompt->ShowReviewDialog();
    prompt->Btn_GotoDialog_02();
    prompt->Btn_dialog02_Review();
    Frames(30);
    // Still open after 30 frames, closed after 150 in all.
    EXPECT_FALSE(isClosed);
    Frames(120);
    EXPECT_TRUE(isClosed);
}
