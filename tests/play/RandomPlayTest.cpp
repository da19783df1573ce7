#include <gtest/gtest.h>

#include <cstdlib>
#include <random>

#include "core/DataStorageHandler.h"
#include "core/records/MonsterItem.h"
#include "flow/PlayMode.h"
#include "platform/Log.h"
#include "platform/engine/Engine.h"
#include "platform/ui/Button.h"
#include "platform/ui/PointerRouting.h"
#include "play/GrownRuler.h"
#include "play/NewPlayer.h"
#include "server/GameServer.h"
#include "server/ServerClock.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

/// DRUVAN_PLAY_STEPS makes it hours, DRUVAN_PLAY_SEED another player.
int Setting(const char* name, int usual) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : usual;
}

enum class Start { New, PastTheLessons, FarAdvanced };

/// Somebody without sense or patience: taps while scenes load and answers are out, with two fingers at once; minimises
/// and closes the game, loses the connection, comes back on another day. Nothing of it may break a handler, lock a
/// screen or make the game forget what the server knows.
class RandomPlay : public testing::TestWithParam<Start> {
protected:
    RandomPlay() : player(GetParam() == Start::New ? "TitleScene" : "Showroom", true) {
        Log::SetListener([this](Log::Level level, std::string_view text) {
            if (level == Log::Level::Error && !hasLostAnswers) ADD_FAILURE() << Story() << text;
        });
        if (GetParam() == Start::New) return;
        NewPlayer::Prepare(player);
        SetHasPlayerChosenInitialMonster();
        if (GetParam() == Start::FarAdvanced) GrowUp();
        Restart();
    }
    ~RandomPlay() override { Log::SetListener({}); }

    void GrowUp() {
        auto& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        WinStages(player, gifts, 60);
        for (const int item : {1, 13, 24, 25, 27, 33, 34, 200, 201}) gifts.PHP_SetItem(item, 20);
        for (void (*open)() : {SetHasUnlockBattleScene, SetHasUnlockRobbery, SetHasUnlockHeadHunting, SetHasUnlockPvP,
                               SetHasUnlockMarket, SetHasUnlockTalent, SetHasUnlockDruvanScene, SetHasUnlockOnlineMode,
                               SetHasUnlockPatrolMode, SetHasUnlockChallengeMode, SetHasUnlockTrap})
            open();
        player.Frames(5);
    }

    void Step() {
        const int choice = Below(1000);
        if (choice < 650) return TapButtons();
        if (choice < 780) return Touch({AnyPlace()}, AnyPlace());
        if (choice < 930) return player.Seconds(static_cast<float>(1 << Below(5)));
        if (choice < 950) return Minimise();
        if (choice < 970) return LoseConnection();
        if (choice < 975) return SleepUntilTomorrow();
        RestartAndCompare();
    }

    int Below(int end) { return std::uniform_int_distribution(0, end - 1)(chance); }
    Vec2 AnyPlace() { return {static_cast<float>(Below(1080) - 540), static_cast<float>(Below(2280) - 1140)}; }

    static Vec2 Middle(const Button& button) { return button.Object().World() * button.Object().Box().Centre(); }
    static std::vector<Button*> Reachable() {
        std::vector<Button*> buttons = Scenes::FindShown<Button>();
        std::erase_if(buttons, [](const Button* button) {
            const SceneObject* hit = PointerRouting::HitAt(Middle(*button));
            return !button->interactable || !hit || !hit->IsWithin(button->Object());
        });
        return buttons;
    }

    /// Sometimes two at once, and where a hand points mostly there.
    void TapButtons() {
        if (player.Sees("Hand") && Below(3) > 0) {
            Note("(hand)");
            const Vec2 place = player.Find("Hand").WorldPosition();
            return Touch({place}, place);
        }
        const auto buttons = Reachable();
        if (buttons.empty()) return player.Seconds(1);
        std::vector<Vec2> places;
        do {
            const Button& button = *buttons[static_cast<std::size_t>(Below(static_cast<int>(buttons.size())))];
            places.push_back(Middle(button));
            Note(button.Object().name);
        } while (Below(8) == 0);
        Touch(places, places.front());
    }

    /// Doesn't wait for answers, as fingers don't.
    void Touch(const std::vector<Vec2>& places, Vec2 to) {
        const auto frame = [] { Engine::Frame(1.0 / 60); };
        for (int finger = 0; const Vec2 place : places) Input::InjectPress(place, finger++);
        frame();
        Input::InjectMove(to);
        frame();
        Input::InjectRelease(to);
        for (int finger = 1; finger < std::ssize(places); ++finger)
            Input::InjectRelease(places[static_cast<std::size_t>(finger)], finger);
        for (int frames = Below(20); frames >= 0; --frames) frame();
    }

    void Minimise() {
        Note("(minimise)");
        Engine::SetPaused(true);
        player.Frames(5);
        Engine::SetPaused(false);
    }
    void LoseConnection() {
        Note("(connection lost)");
        hasLostAnswers = true;
        player.StopServer();
        for (int i = Below(5); i >= 0; --i) TapButtons();
        player.StartServer();
    }
    void SleepUntilTomorrow() {
        Note("(tomorrow)");
        player.Server().Clock().Advance(std::chrono::hours(24));
        Minimise();
    }

    /// What the player would miss.
    static std::string Belongings() {
        std::string text = fmt::format("coins {} diamonds {} stage {} items", GetCurrencyCoin(), GetCurrencyDiamond(),
                                       GetBossBattleStageNo());
        for (const auto& [item, quantity] : GetItemDictionary())
            if (quantity != 0) text += fmt::format(" {}:{}", item, quantity);
        text += " monsters";
        for (const auto& monster : GetAllMonsterItems())
            text += fmt::format(" {}:{}@{}", monster->BagIndex, monster->MonsterNo, monster->Level);
        text += " heroes";
        for (int hero = 1; hero <= 60; ++hero)
            if (const int quantity = GetNewEnemyQuantity(hero)) text += fmt::format(" {}:{}", hero, quantity);
        return text;
    }

    void RestartAndCompare() {
        ReadMessages();
        player.Seconds(3);
        // A battle that is left is settled at the next start.
        const PlayMode* mode = PlayMode::OfScene(Scenes::ActiveName());
        const bool isFighting = mode && mode->mode && *mode->mode != GameStageMode::IdleMode;
        const std::string before = Belongings(), user = GetUserID();
        Restart();
        if (!isFighting && GetUserID() == user) EXPECT_EQ(Belongings(), before) << Story();
    }
    void Restart() {
        Note("(restart)");
        player.Restart();
        for (int patience = 0; !player.Sees("Start"); ++patience) {
            ASSERT_LT(patience, 60) << Story() << "the title never opens";
            if (Engine::IsQuitting()) player.Restart();
            ReadMessages();
            player.Seconds(1);
        }
        hasLostAnswers = false;
        player.TapAt(Middle(*player.Find("Start").Get<Button>()));
    }
    /// Each repeats the request that got no answer.
    void ReadMessages() {
        for (int messages = 0; player.Sees("Ok") && messages < 10; ++messages) {
            player.TapAt(Middle(*player.Find("Ok").Get<Button>()));
            player.Seconds(1);
        }
    }

    /// Nobody is stuck as long as taps change something.
    void LookAround() {
        std::string look = Scenes::ActiveName();
        for (const Button* button : Reachable()) look += ' ' + button->Object().name;
        sameLooks = look == lastLook ? sameLooks + 1 : 0;
        lastLook = look;
        if (sameLooks < 80) return;
        player.Picture("stuck");
        ADD_FAILURE() << Story() << "nothing changes any more: " << look;
    }

    void Note(const std::string& what) { story.push_back(Scenes::ActiveName() + "/" + what); }
    std::string Story() const {
        const std::size_t from = story.size() > 16 ? story.size() - 16 : 0;
        return fmt::format("after {} steps: {}\n", story.size(),
                           fmt::join(story.begin() + static_cast<std::ptrdiff_t>(from), story.end(), " "));
    }

    Player player;
    std::mt19937 chance{static_cast<std::uint32_t>(Setting("DRUVAN_PLAY_SEED", 1))};
    std::vector<std::string> story;
    std::string lastLook;
    int sameLooks = 0;
    bool hasLostAnswers = false;
};

}  // namespace

TEST_P(RandomPlay, NothingIsLostAndNobodyIsStuck) {
    for (int step = 1; step <= Setting("DRUVAN_PLAY_STEPS", 100) && !HasFailure(); ++step) {
        Step();
        if (Engine::IsQuitting()) Restart();
        LookAround();
    }
}
INSTANTIATE_TEST_SUITE_P(Starts, RandomPlay, testing::Values(Start::New, Start::PastTheLessons, Start::FarAdvanced));
