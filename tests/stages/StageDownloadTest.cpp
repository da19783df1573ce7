/*
 * Checks that a download which is still waiting lets go when its asker is hidden, by calling the
 * release function.
 */
#include <gtest/gtest.h>

#include "platform/TestStage.h"
#include "stages/StageDownload.h"

namespace {

struct Asker : Component {};

Routine WaitForAnAnswer() {
    // Never finishes, so only hiding the asker can cause the release.
    co_await Until([] { return false; });
}

}  // namespace

using StageDownloadTest = TestStage;

TEST_F(StageDownloadTest, WhoLooksElsewhereBeforeItIsThereCanAskAgain) {
    auto& asker = NewObject().Add<Asker>();
    bool isReleased = false;
    StageDownload::Run(asker, WaitForAnAnswer(), [&] { isReleased = true; });
    Frames(2);
    EXPECT_FALSE(isReleased);
    asker.Object().SetShown(false);
    EXPECT_TRUE(isReleased);
}
