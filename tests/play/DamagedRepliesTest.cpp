/*
 * Runs through the scenes with random taps while a go-between spoils about half of the successful
 * replies, and checks that the game still works afterwards. Taps come from the test's own thread
 * and damage happens where the answers arrive, so each has its own generator, and a lock guards
 * what the answers share. Once the go-between is gone, the main scene has to open with true
 * replies.
 */
#include <gtest/gtest.h>

#include <mutex>

#include "net/DamagedText.h"
#include "platform/Log.h"
#include "platform/ui/Button.h"
#include "play/GoBetween.h"
#include "play/NewPlayer.h"
#include "protocol/Reply.h"

namespace {

constexpr const char* kScenes[] = {"MainScene",
                                   "BattleScene",
                                   "BlackMarketScene",
                                   "BrainWashScene",
                                   "DruvanInfoScene",
                                   "GachaScene_New",
                                   "GameScene",
                                   "GameScene_HeadHunting",
                                   "GameScene_MainBattle",
                                   "GameScene_Robbery",
                                   "GameScene_Trial",
                                   "GameScene_AttackOtherDruvan",
                                   "MonsterInfoScene",
                                   "ShopScene"};

/// Presses whatever is there.
void TapAbout(Player& player, Random& random, int taps) {
    for (; taps > 0; --taps) {
        // The buttons are looked up again for every tap, since the last one may have changed the
        // scene. Covered buttons are included, so a tap can also land on what lies above.
        const auto buttons = Scenes::FindShown<Button>();
        if (buttons.empty()) return;
        // The upper bound of Int is exclusive: with three buttons it gives 0, 1 or 2.
        const SceneObject& button = buttons[random.Int(0, static_cast<int>(buttons.size()))]->Object();
        player.TapAt(button.World() * button.Box().Centre());
        player.Seconds(0.3f);
    }
}

}  // namespace

/// Half of the replies pass every check and hold nonsense, in every scene. The game may refuse and ask again, but goes
/// on.
TEST(DamagedRepliesTest, NoSceneFallsOverThem) {
    Player player{"Showroom", true};
    NewPlayer::Prepare(player);
    Log::SetLevel(Log::Level::None);
    Random random(5), damage(6);
    int damaged = 0;
    std::mutex turn;  // answers come on several threads
    {
        const GoBetween liar(player.Server(), [&](const std::string&, const GoBetween::Ask& ask) {
            const auto reply = ask();
            // The lock is taken after the server was asked, so slow requests don't hold each other
            // up. It guards the generator and the counter.
            const std::lock_guard lock(turn);
            auto fields = reply ? Protocol::SplitReply(*reply) : std::vector<std::string>();
            // The size check comes first because it protects the access to the first field and
            // ensures at least one payload field to choose from. Failures stay as they are, and
            // Int(0, 2) spares about half of the rest.
            if (fields.size() <= Protocol::kFirstPayloadField || fields[0] != "1" || damage.Int(0, 2) == 0)
                return reply;
            std::vector<std::string> payload(fields.begin() + Protocol::kFirstPayloadField, fields.end());
            std::string& field = payload[static_cast<std::size_t>(damage.Int(0, static_cast<int>(payload.size())))];
            field = Damaged(field, damage);
            ++damaged;
            // The second field is carried over, so the spoiled reply still fits its request and
            // gets as far as the code that reads the payload.
            return std::optional(Protocol::SuccessReply(payload, fields[1]));
        });
        for (const char* scene : kScenes) {
            Scenes::Load(scene);
            player.Seconds(1);
            TapAbout(player, random, 8);
        }
    }
    Log::SetLevel(Log::Level::Info);
    // Without enough damaged replies the run would prove nothing.
    EXPECT_GT(damaged, 30);
    player.GoTo("MainScene");
    player.WaitForShown("Missions");
}
