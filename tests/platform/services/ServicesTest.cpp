#include <gmock/gmock.h>

#include <nlohmann/json.hpp>
#include <regex>

#include "platform/Guid.h"
#include "platform/TestStage.h"
#include "platform/services/Advertisements.h"
#include "platform/services/Device.h"
#include "platform/services/Purchases.h"
#include "platform/services/ServiceCard.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Has nothing of its own; it is there because a subscription needs a component as its owner.
struct Owner : Component {};

class ServicesTest : public TestStage {
protected:
    ServicesTest() {
        auto& on = Advertisements::On();
        // Keeps only the pointer to the text, which is fine for string literals, as they live as
        // long as the program.
        const auto say = [this](const char* what) {
            return [this, what](const std::string&) { said.push_back(what); };
        };
        const auto sayWhy = [this](const char* what) {
            return [this, what](const std::string&, const std::string& why) { said.push_back(what + why); };
        };
        on.initialised.Subscribe(owner, [this] { said.push_back("initialised"); });
        on.loaded.Subscribe(owner, say("loaded"));
        on.loadFailed.Subscribe(owner, sayWhy("not loaded: "));
        on.displayed.Subscribe(owner, say("displayed"));
        on.displayFailed.Subscribe(owner, sayWhy("not displayed: "));
        on.rewardReceived.Subscribe(owner, say("reward"));
        on.hidden.Subscribe(owner, say("hidden"));
    }
    // The setting is static and would reach into later tests; here it is put back even when a test
    // fails halfway.
    ~ServicesTest() override { Advertisements::SetAvailable(true); }

    std::vector<std::string> Said() { return std::exchange(said, {}); }

    Owner& owner = NewObject("owner").Add<Owner>();
    std::vector<std::string> said;
};

}  // namespace

TEST_F(ServicesTest, AVideoMustBeLoadedAndWatchedToTheEnd) {
    Advertisements::Initialise("key");
    Advertisements::Show("unit");
    // The refusal comes within Show itself, whereas "initialised" needs a frame and so appears
    // only in the next reading.
    EXPECT_THAT(Said(), ElementsAre("not displayed: NotReady"));
    Advertisements::Load("unit");
    EXPECT_FALSE(Advertisements::IsReady("unit"));
    Frames(2);
    EXPECT_THAT(Said(), ElementsAre("initialised", "loaded"));

    Advertisements::Show("unit");
    // Showing uses up what was loaded, so another Load is needed before the next Show.
    EXPECT_FALSE(Advertisements::IsReady("unit"));
    Frames(60);
    EXPECT_THAT(Said(), ElementsAre("displayed"));
    Frames(60 * 5);
    // The reward comes before the closing, and only after the video has run on well past the first
    // 60 frames.
    EXPECT_THAT(Said(), ElementsAre("reward", "hidden"));

    Advertisements::Load("unit");
    Frames(2);
    Advertisements::Show("unit");
    // Closes the card without a frame in between, so "hidden" follows at once and no "reward"
    // comes before it.
    Scenes::Find<ServiceCard>()->Btn_No();
    EXPECT_THAT(Said(), ElementsAre("loaded", "displayed", "hidden")) << "closed early";
}

TEST_F(ServicesTest, NoVideoIsThereWhenNoneAreAvailable) {
    Advertisements::SetAvailable(false);
    Advertisements::Load("unit");
    Frames(2);
    EXPECT_THAT(Said(), ElementsAre("not loaded: NoFill"));
    EXPECT_FALSE(Advertisements::IsReady("unit"));
}

TEST_F(ServicesTest, APurchaseIsCompletedOnlyWhenThePlayerAgrees) {
    // Nothing can be bought before SetUp has named the products.
    EXPECT_FALSE(Purchases::Buy("gem"));
    Purchases::Purchase bought;
    Purchases::SetUp({"gem"}, {.onReady = [this] { said.push_back("ready"); },
                               .onCompleted = [&](const Purchases::Purchase& purchase) { bought = purchase; },
                               .onFailed = [this](const std::string& id,
                                                  const std::string& why) { said.push_back(id + ' ' + why); }});
    Frames(2);
    EXPECT_THAT(Said(), ElementsAre("ready"));
    EXPECT_FALSE(Purchases::Buy("unknown"));

    ASSERT_TRUE(Purchases::Buy("gem"));
    Scenes::Find<ServiceCard>()->Btn_No();
    EXPECT_THAT(Said(), ElementsAre("gem UserCancelled"));
    // A cancelled purchase goes to onFailed alone, so this is still the untouched default.
    EXPECT_EQ(bought.transactionId, "");

    ASSERT_TRUE(Purchases::Buy("gem"));
    Scenes::Find<ServiceCard>()->Btn_Yes();
    EXPECT_EQ(bought.productId, "gem");
    // The receipt is JSON within JSON: its "Payload" is a string to be parsed again, and the
    // "json" inside that is one more. The order number in the innermost must be the transaction's.
    const auto payload = nlohmann::json::parse(nlohmann::json::parse(bought.receipt).at("Payload").get<std::string>());
    EXPECT_EQ(nlohmann::json::parse(payload.at("json").get<std::string>()).at("orderId"), bought.transactionId);
    EXPECT_TRUE(payload.contains("signature"));
}

TEST_F(ServicesTest, OnlyWebAddressesReachTheBrowser) {
    std::vector<std::string> opened;
    // Takes the place of the real browser, so the test opens nothing and can see which addresses
    // get through.
    Device::SetBrowser([&](const std::string& address) {
        opened.push_back(address);
        return true;
    });
    // Other schemes, an empty text, and web addresses with a space or a line break in them are
    // refused before the browser is called, as the single entry in the list shows.
    for (const char* address :
         {"file:///etc/passwd", "https://a.b/ --flag", "javascript:alert(1)", "", "https://a.b/\n"})
        EXPECT_FALSE(Device::OpenInBrowser(address)) << address;
    EXPECT_TRUE(Device::OpenInBrowser("https://a.b/c?d=1&e=%20"));
    EXPECT_THAT(opened, ElementsAre("https://a.b/c?d=1&e=%20"));
    // The function refers to a local list, so it has to be taken away before that list is gone.
    Device::SetBrowser({});
}

TEST(Guid, IsVersion4AndNew) {
    const std::string guid = NewGuid();
    // The third group begins with the version, 4, and the fourth with 8, 9, a or b, the variant;
    // all other digits are free.
    EXPECT_TRUE(
        std::regex_match(guid, std::regex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}")))
        << guid;
    EXPECT_NE(guid, NewGuid());
}
