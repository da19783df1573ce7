/*
 * Asks for text files and checks who hears of them, when and in which order. The answers write
 * names into a list, which Said empties as it returns it.
 */
#include <gmock/gmock.h>

#include "platform/TestStage.h"
#include "platform/assets/Assets.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Owner : Component {};

class AssetsTest : public TestStage {
protected:
    void AskForText(Component& owner, const std::string& address, const std::string& name) {
        // Replacing the request doesn't drop the load before it: the first test asks twice in a
        // row and hears both answers.
        request = Assets::LoadText(
            owner, address, [this, name](const std::string&) { said.push_back(name); },
            [this, name] { said.push_back("no " + name); });
    }
    std::vector<std::string> Said() { return std::exchange(said, {}); }

    Owner& owner = NewObject("owner").Add<Owner>();
    AssetRequest request;
    std::vector<std::string> said;
};

}  // namespace

TEST_F(AssetsTest, ArriveInOrderOnALaterFrameAlsoWhenKnown) {
    // The second round asks for what is already known, which must not be answered any sooner.
    for (int i = 0; i < 2; ++i) {
        AskForText(owner, "tables/layers.tsv", "layers");
        AskForText(owner, "tables/nothing.tsv", "nothing");
        Assets::Deliver();
        EXPECT_THAT(Said(), IsEmpty()) << "still the same frame";
        Frames(1);
        EXPECT_THAT(Said(), ElementsAre("layers", "no nothing"));
    }
}

TEST_F(AssetsTest, NobodyHearsWhatIsNoLongerWanted) {
    AskForText(owner, "tables/layers.tsv", "first figure");
    request.Drop();
    AskForText(owner, "tables/layers.tsv", "second figure");
    Owner& gone = NewObject("gone").Add<Owner>();
    AskForText(gone, "tables/layers.tsv", "gone");
    // Destroying the owner ends its load without a word, as Drop does.
    gone.Object().Destroy();
    Frames(2);
    EXPECT_THAT(Said(), ElementsAre("second figure"));
}
