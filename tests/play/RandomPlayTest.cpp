#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <map>
#include <mutex>
#include <random>
#include <thread>

#include "core/DataStorageHandler.h"
#include "core/records/MonsterItem.h"
#include "flow/Errand.h"
#include "flow/PlayMode.h"
#include "flow/PlayState.h"
#include "net/URLCommon.h"
#include "platform/Clock.h"
#include "platform/Log.h"
#include "platform/draw/Camera.h"
#include "platform/draw/View.h"
#include "platform/engine/Engine.h"
#include "platform/services/Device.h"
#include "platform/services/ServiceCard.h"
#include "platform/store/Store.h"
#include "platform/ui/InputField.h"
#include "platform/web/Web.h"
#include "play/Belongings.h"
#include "play/Buttons.h"
#include "play/GoBetween.h"
#include "play/GrownRuler.h"
#include "play/NewPlayer.h"
#include "play/Wishes.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "rooms/traps/Trap.h"
#include "screens/flow/settings/DataOptionHandler.h"
#include "screens/missions/MissionPlaces.h"
#include "server/GameServer.h"
#include "server/HttpPlayer.h"
#include "shop/services/OpenOrders.h"
#include "wallet/GetItemHandler.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

namespace {

/// DRUVAN_PLAY_STEPS makes it hours, DRUVAN_PLAY_SEED another player.
int Setting(const char* name, int usual) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : usual;
}

enum class Start { New, PastTheLessons, FarAdvanced };

void PrintTo(Start start, std::ostream* out) {
    constexpr std::string_view kNames[] = {"New", "PastTheLessons", "FarAdvanced"};
    *out << kNames[static_cast<std::size_t>(start)];
}

/// Game and server share it. It goes as fast as the game is played, and may be set wrong.
class Calendar {
public:
    Calendar() {
        Clock::SetSource([this] { return now.load(); });
    }
    ~Calendar() { Clock::SetSource({}); }
    void Move(std::chrono::milliseconds time) { now = now.load() + time; }

private:
    std::atomic<DateTime> now = Clock::UtcNow();
};

constexpr int kPatience = 25;
const std::string kPassword = "goldengate";

/// Somebody without sense or patience: taps while scenes load and answers are out, twice, with two fingers at once, and
/// holds; goes back before the answer is there; closes and kills the game in the middle of anything, loses the
/// connection or only the answers, lets the computer sleep, comes back on another day, sets the clock wrong, plays two
/// accounts in turn, and one on two devices. Nothing of it may break a handler, lock a screen or make the game forget
/// what the server knows.
class RandomPlay : public testing::TestWithParam<Start> {
protected:
    RandomPlay() : player(GetParam() == Start::New ? "TitleScene" : "Showroom", true) {
        Log::SetListener([this](Log::Level level, std::string_view text) {
            const bool isLoginWithoutAnswer = text.starts_with("Check") && hasLostAnswers;
            const bool isElsewhere = text.find(Protocol::kUnknownAccount) != std::string_view::npos;
            if (level == Log::Level::Error && !isLoginWithoutAnswer && !isElsewhere && !HasFailure())
                ADD_FAILURE() << Story() << text;
        });
        Device::SetBrowser([](const std::string&) { return true; });
        Connect();
        Begin();
    }
    ~RandomPlay() override {
        Log::SetListener({});
        Device::SetBrowser({});
        between.reset();
    }

    void Begin() {
        if (GetParam() == Start::New) return;
        Scenes::Load("Showroom");
        player.Frames(2);
        NewPlayer::Prepare(player);
        SetHasPlayerChosenInitialMonster();
        GrowUp();
        Restart();
    }
    void GrowUp() {
        const bool isFar = GetParam() == Start::FarAdvanced;
        auto& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        WinStages(player, gifts, isFar ? 60 : 15);
        for (int lesson = 800'000; lesson <= 800'004; ++lesson) gifts.PHP_SetItem(lesson, 1);
        if (isFar) MakeRich(gifts);
        for (void (*open)() : {SetHasUnlockBattleScene, SetHasUnlockRobbery, SetHasUnlockHeadHunting, SetHasUnlockPvP,
                               SetHasUnlockMarket, SetHasUnlockTalent, SetHasUnlockDruvanScene, SetHasUnlockOnlineMode,
                               SetHasUnlockPatrolMode, SetHasUnlockChallengeMode, SetHasUnlockTrap})
            open();
        player.Frames(5);
    }

    /// Somebody who can afford everything, with captives and a monster that turns them.
    void MakeRich(GetItemHandler& gifts) {
        constexpr int kShards = 5000, kJailer = 38, kPartner = 12;  // who merges with the first one
        const auto ask = [&](const Operation& operation, ServerRequest::Fields fields) {
            ServerRequest(operation, std::move(fields)).Send(gifts);
            player.Frames(2);
        };
        for (const int item : {1,   4,   13,  14,  15,  16,  17,  24,  25,   27,   33,   34,
                               200, 201, 300, 305, 402, 501, 505, 512, 5001, 5002, 5005, 5022})
            gifts.PHP_SetItem(item, 200);
        for (const auto& monster : GetAllMonsterItems()) gifts.PHP_SetItem(kShards + monster->MonsterNo, 200);
        for (const int monster : {kJailer, kPartner}) gifts.PHP_SetItem(kShards + monster, 200);
        player.Frames(2);
        for (const int monster : {kJailer, kPartner, kPartner})
            ask(URLCommon::URL_SetMonsterItemComposition, {{"item_id", std::to_string(kShards + monster)}});
        ask(URLCommon::URL_SetCurrency, {{"change_coin", "1000000"}, {"change_diamond", "100000"}, {"use_type", "99"}});
        for (int kind = 0; kind < 5; ++kind) ask(URLCommon::URL_BuyHero, {{"hero_type", std::to_string(kind)}});
    }

    static bool IsArranging() {
        return RoomManagerResolver::CurrentRoomManager() && Camera::Main() && PlayState::isInitialized() &&
               PlayState::Allows(Play::Drag);
    }

    void Step() {
        if (IsArranging() && Below(4) == 0) return Drag();
        const int choice = Below(100);
        if (choice < 92 && !wish.empty()) return FollowTheWish();
        if (choice < 40 && Scenes::ActiveName() == "MainScene" && GetHasTutorialOver())
            return Below(3) == 0 ? FollowAMission() : MakeAWish();
        if (choice < 30 && IsAtLeisure()) return MakeAWish();
        if (choice < 70) return TapButtons();
        if (choice < 76) return Touch({AnyPlace()}, AnyPlace());
        if (choice < 80) return Drag();
        if (choice < 82) return Type();
        if (choice < 84 && IsBored() && IsAtLeisure()) return Scenes::Load("MainScene");
        Wait(1 << Below(5));
    }

    /// What seldom happens to one player happens to this one all the time, and everything before anything twice.
    void Incident() {
        using Happens = void (RandomPlay::*)();
        static constexpr Happens kAll[] = {&RandomPlay::Minimise,
                                           &RandomPlay::Resize,
                                           &RandomPlay::LoseConnection,
                                           &RandomPlay::LoseAnswers,
                                           &RandomPlay::PlayFromFarAway,
                                           &RandomPlay::SleepALongTime,
                                           &RandomPlay::SetTheClockWrong,
                                           &RandomPlay::RestartAndCompare,
                                           &RandomPlay::Close,
                                           &RandomPlay::Kill,
                                           &RandomPlay::ChangeAccount,
                                           &RandomPlay::PlayOnAnotherDevice,
                                           &RandomPlay::RestartAndCompare};
        if (incidents.empty()) {
            incidents.assign(std::begin(kAll), std::end(kAll));
            std::ranges::shuffle(incidents, chance);
        }
        const Happens next = incidents.back();
        incidents.pop_back();
        (this->*next)();
    }

    int Below(int end) { return std::uniform_int_distribution(0, end - 1)(chance); }
    std::size_t Any(const auto& list) { return static_cast<std::size_t>(Below(static_cast<int>(std::size(list)))); }
    Vec2 AnyPlace() { return {static_cast<float>(Below(1080) - 540), static_cast<float>(Below(2280) - 1140)}; }

    /// Each is a step towards a fight.
    static bool IsOnTheWay(const Button& button) {
        constexpr std::string_view kSteps[] = {"Choose",   "Treasures", "CoinChests", "Materials", "Challenge",
                                               "Opponent", "GoRaiding", "Hunt1",      "Hunt2",     "Next",
                                               "FillTeam", "BestTeam",  "Fight",      "BagDone",   "Start",
                                               "PvP",      "Trial",     "SureToGo"};
        return std::ranges::find(kSteps, button.Object().name) != std::end(kSteps);
    }

    /// What was seldom touched attracts, what leads to a scene that was seldom seen, and a fight.
    const Button& Choose(const std::vector<Button*>& buttons) {
        std::vector<double> attraction;
        for (const Button* button : buttons) {
            const std::string name = PlaceName(*button);
            const auto way = ways.find(name);
            attraction.push_back((way == ways.end() ? 1 : 10.0 / (1 + visits[way->second])) / (1 + touches[name]) +
                                 IsOnTheWay(*button));
        }
        const Button& chosen =
            *buttons[std::discrete_distribution<std::size_t>(attraction.begin(), attraction.end())(chance)];
        lastTouch = PlaceName(chosen);
        ++touches[lastTouch];
        return chosen;
    }
    static std::string PlaceOf(const std::string& button) { return Scenes::ActiveName() + '/' + button; }
    static std::string PlaceName(const Button& button) { return PlaceOf(button.Object().name); }

    /// Sometimes two at once, and where a hand points mostly there.
    void TapButtons() {
        if (player.Sees("Hand") && Below(3) > 0) {
            Note("(hand)");
            const Vec2 place = player.Find("Hand").WorldPosition();
            return Touch({place}, Below(3) == 0 ? AnyPlace() : place);  // some hands ask to drag
        }
        const auto buttons = Reachable();
        if (buttons.empty()) return Touch({AnyPlace()}, AnyPlace());  // such as a comic's pages
        std::vector<Vec2> places;
        do {
            const Button& button = Choose(buttons);
            places.push_back(Middle(button));
            Note(button.Object().name);
        } while (Below(8) == 0);
        Touch(places, places.front());
        if (const int habit = Below(12); habit < 2)
            Touch(places, places.front());
        else if (habit == 2)
            GoBack();
        else if (habit == 3)
            Hold(places.front());
    }
    /// At once, before an answer can be there.
    void GoBack() {
        const Button* way = WayBack();
        if (!way) return;
        Note("(back) " + way->Object().name);
        Touch({Middle(*way)}, Middle(*way));
    }
    void Hold(Vec2 place) {
        Note("(hold)");
        Input::InjectPress(place);
        Frames(30 + Below(200));
        Input::InjectRelease(place);
        Frames(1);
    }

    /// Doesn't wait for answers, as fingers don't.
    void Touch(const std::vector<Vec2>& places, Vec2 to) {
        for (int finger = 0; const Vec2 place : places) Input::InjectPress(place, finger++);
        Frames(1);
        Input::InjectMove(to);
        Frames(1);
        Input::InjectRelease(to);
        for (int finger = 1; finger < std::ssize(places); ++finger)
            Input::InjectRelease(places[static_cast<std::size_t>(finger)], finger);
        Frames(1 + Below(20));
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            Engine::Frame(1.0 / 60);
            if (std::exchange(lastScene, Scenes::ActiveName()) == Scenes::ActiveName() || Below(3) > 0) continue;
            for (int taps = 0; taps < 8; ++taps) TapWithTheOtherHand();  // while it still opens
        }
        calendar.Move(std::chrono::milliseconds(count * 1000 / 60));
    }
    void TapWithTheOtherHand() {
        const auto buttons = Reachable();
        const Button* button = buttons.empty() ? nullptr : buttons[Any(buttons)];
        story.back() += " & " + (button ? button->Object().name : "");
        const Vec2 place = button ? Middle(*button) : AnyPlace();
        Input::InjectPress(place, 1);
        Engine::Frame(1.0 / 60);
        Input::InjectRelease(place, 1);
        Engine::Frame(1.0 / 60);
    }

    /// Stand bases and traps, each with its floor.
    static std::vector<std::pair<const Room*, Vec2>> OnTheFloors() {
        std::vector<std::pair<const Room*, Vec2>> places;
        for (const auto& room : RoomManagerResolver::CurrentRoomManager()->Rooms()) {
            for (const auto& base : room->CharacterStandBases)
                places.emplace_back(room.Get(), base->Object().WorldPosition());
            for (const auto& trap : room->Traps) places.emplace_back(room.Get(), trap->Object().WorldPosition());
        }
        return places;
    }
    Vec2 SomethingToHold() {
        std::vector<Vec2> places = {AnyPlace()};
        if (IsArranging())
            for (const auto& [floor, place] : OnTheFloors())
                if (const Vec2 seen = Camera::Main()->ToLayout(place); std::abs(seen.y) < 1000) places.push_back(seen);
        return places[Any(places)];
    }
    /// What stands in the dungeon, cards and lists; also a finger that only rests. The other hand isn't idle.
    void Drag() {
        const Vec2 from = SomethingToHold();
        const Vec2 way = Below(3) > 0 ? AnyPlace() - from : Vec2();
        Note(fmt::format("(drag from {:.0f},{:.0f} by {:.0f},{:.0f})", from.x, from.y, way.x, way.y));
        Input::InjectPress(from);
        for (int step = 1; step <= 12; ++step) {
            Frames(1 + Below(8));
            Input::InjectMove(from + way * (static_cast<float>(step) / 12));
            if (Below(4) == 0) TapWithTheOtherHand();
        }
        Input::InjectRelease(from + way);
        Frames(2);
    }
    void Type() {
        static const std::string kEndless(10'000, 'w');
        const std::string_view texts[] = {
            "7",    "1500",  "-5",         "999999999999", "Mortimer", "<size=300>;,&@", "goldengate",
            "魔王", "שלום",  "\u202Eevil", "a\tb\nc",      "%s%n{}",   "e\u0301\u0301",  "🐉👩‍👧",
            "  ",   kEndless};
        constexpr Key kKeys[] = {Key::Enter, Key::Escape, Key::Backspace, Key::H, Key::Delete, Key::Left, Key::Home};
        if (const auto fields = Scenes::FindShown<InputField>(); !fields.empty()) {
            const SceneObject& field = fields[Any(fields)]->Object();
            const Vec2 place = field.World() * field.Box().Centre();
            Touch({place}, place);
        }
        const std::string_view text = texts[Any(texts)];
        Note(fmt::format("(types {})", text.substr(0, 20)));
        Input::InjectText(text);
        for (int keys = Below(4); keys >= 0; --keys) Input::InjectKey(kKeys[Any(kKeys)]);
        Frames(2);
    }
    /// Some scenes are easier to reach than to leave.
    bool IsBored() {
        return Scenes::ActiveName() != "TitleScene" && GetHasTutorialOver() &&
               visits[Scenes::ActiveName()] > std::ssize(story) / 5;
    }
    /// Its button leads where no button of the scene does.
    void FollowAMission() {
        using enum SceneID;
        constexpr SceneID kPlaces[] = {_11_MainScene_MainBattlePopup, _12_OnlineScene,
                                       _14_MainScene_ChallengePopup,  _20_DruvanInfoScene,
                                       _23_DruvanInfoScene_Talent,    _40_BattleScene,
                                       _41_BattleScene_RobberyStage,  _42_Battlescene_HeadHuntingStageMap,
                                       _43_BattleScene_BlackMarket,   _52_ShopScene_DiamondGacha};
        const SceneID place = kPlaces[Below(std::size(kPlaces))];
        Note(fmt::format("(to place {})", static_cast<int>(place)));
        if (place == _40_BattleScene)
            Errand::Go("BattleScene", Below(2) == 0 ? "PvP" : "Trial");  // far down on the field's page
        else
            MissionPlaces::GoTo(place);
        Wait(1);
    }
    /// Could go elsewhere: no fight, nothing half arranged.
    bool IsAtLeisure() const {
        const PlayState* game = PlayState::Instance();
        return GetHasTutorialOver() && Scenes::ActiveName() != "TitleScene" && !player.Sees("BagDone") &&
               (!game || !PlayState::Allows(Play::Fight));
    }
    void MakeAWish() {
        const int end = static_cast<int>(std::size(kWishes)), any = Below(end);
        const Wish& chosen = kWishes[Below(2) == 0 ? any : std::max(any, Below(end))];  // later ones more often
        Note(fmt::format("(wants {} {})", chosen.scene, chosen.buttons.back()));
        wish.assign(chosen.buttons.rbegin(), chosen.buttons.rend());
        patience = kPatience;
        Errand::Go(chosen.scene, chosen.errand);  // also within the scene, where another page may be open
        Wait(1);
    }
    /// Waits for its next button, also through a whole battle.
    void FollowTheWish() {
        const std::string next(wish.back());
        std::vector<Vec2> places;
        for (const Button* button : Reachable())
            if (button->Object().name == next) places.push_back(Middle(*button));
        for (const InputField* field : Scenes::FindShown<InputField>())
            if (field->Object().name == next)
                places.push_back(field->Object().World() * field->Object().Box().Centre());
        // Such as a slider.
        if (places.empty() && player.Sees(next) && !player.Find(next).Get<Button>())
            places.push_back(player.Find(next).World() * player.Find(next).Box().Centre());
        const bool isNumber = std::isdigit(static_cast<unsigned char>(next.front()));
        if (places.empty() && !isNumber) {
            if (--patience == 0) {
                ++missed[PlaceOf(next)];
                wish.clear();
            }
            // Something wants to be read or taken first.
            if (Reachable().size() == 1) return TapButtons();
            return player.Sees("Ok") ? ReadMessages() : Wait(1 << Below(4));
        }
        wish.pop_back();
        patience = kPatience;
        Note(next);
        if (isNumber) {
            Input::InjectText(next);
            Input::InjectKey(Key::Enter);
        } else {
            ++fulfilled[next];
            const Vec2 place = places[static_cast<std::size_t>(Below(static_cast<int>(places.size())))];
            Touch({place}, place);
        }
        if (Below(30) == 0) return Incident();  // while the answer is out
        Wait(Below(2));
    }
    void Wait(int seconds) {
        if (isFarAway) return Frames(seconds * 60);
        for (; seconds > 0; --seconds) {
            player.Seconds(1);
            calendar.Move(std::chrono::seconds(1));
        }
    }

    void Minimise() {
        Note("(minimise)");
        Engine::SetPaused(true);
        Frames(Below(40));
        Engine::SetPaused(false);
    }
    void Resize() {
        Note("(resize)");
        View::SetWindow(300 + Below(1200), 400 + Below(1200));
    }
    void LoseConnection() {
        Note("(connection lost)");
        hasLostAnswers = true;
        between.reset();
        player.StopServer();
        for (int taps = Below(8); taps >= 0; --taps) TapButtons();
        player.StartServer();
        Connect();
    }
    /// The server does what it is asked for, and nobody hears of it.
    void LoseAnswers() {
        Note("(answers lost)");
        losesAnswers = hasLostAnswers = true;
        for (int taps = Below(12); taps >= 0; --taps) TapButtons();
        losesAnswers = false;
    }
    /// Until the next start answers take their time, and overtake each other, while the game goes on.
    void PlayFromFarAway() {
        Note("(far away)");
        isFarAway = true;
    }
    /// The lid is closed over the open game, whatever goes on in it.
    void SleepALongTime() {
        Note("(hours later)");
        calendar.Move(std::chrono::hours(1 + Below(30)));
        Frames(1);
    }
    void SetTheClockWrong() {
        constexpr int kDays[] = {400, 1, -1, -30};
        const std::chrono::days error(kDays[Below(std::size(kDays))]);
        Note(fmt::format("(clock wrong by {} days)", error.count()));
        // It is set in another program.
        const auto move = [this](std::chrono::days by) {
            calendar.Move(by);
            Below(2) == 0 ? Restart() : Minimise();
        };
        move(error);
        for (int taps = Below(15); taps >= 0; --taps) TapButtons();
        Note("(clock right)");
        move(-error);
    }

    /// The window is closed in the middle of anything.
    void Close() {
        Engine::Quit();
        Engine::Run();
        Restart();
    }
    void Kill() { Restart(); }

    void Connect() {
        between.emplace(player.Server(), [this](const std::string& path, const GoBetween::Ask& ask) {
            const auto answer = ask();
            if (isFarAway) std::this_thread::sleep_for(std::chrono::milliseconds(++answers * 37 % 60));
            const std::lock_guard lock(counting);
            ++requests[path.substr(path.rfind('/') + 1)];
            return losesAnswers && ++answers % 3 > 0 ? std::nullopt : answer;
        });
    }

    /// None where nobody has asked the server for them.
    static std::optional<int> Lives() {
        const LifeCalculateHandler* life = LifeCalculateHandler::Instance();
        return life ? std::optional(life->local_life) : std::nullopt;
    }

    void RestartAndCompare() {
        GoAndCompare([this] { Restart(); }, true);
    }
    /// Whoever comes back finds what he has left.
    void GoAndCompare(const std::function<void()>& goAndComeBack, bool staysHere) {
        isFarAway = false;
        ReadMessages();
        Wait(3);
        // What a battle that is left has brought, and what is paid for and waits, comes with the next start.
        const PlayMode* mode = PlayMode::OfScene(Scenes::ActiveName());
        const bool isFighting = mode && mode->mode && *mode->mode != GameStageMode::IdleMode;
        const bool isOpen = isFighting || !OpenOrders::All().empty();
        const std::string before = Belongings::OnTheServer(), home = Belongings::OnThisDevice(), user = GetUserID();
        const std::optional<int> lives = Lives();
        goAndComeBack();
        if (isOpen || GetUserID() != user) return;
        EXPECT_EQ(Belongings::OnTheServer(), before) << Story();
        if (staysHere) EXPECT_EQ(Belongings::OnThisDevice(), home) << Story();
        Wait(2);
        if (lives && Lives()) EXPECT_NEAR(*Lives(), *lives, 1) << Story();  // one may just have come back
    }
    void Restart() {
        Note("(restart)");
        isFarAway = false;
        wish.clear();
        player.Restart();
        hasLostAnswers = false;
        OpenTheDoor();
        if (!GetHasTutorialOver() && GetParam() != Start::New) return Begin();  // the old dungeon was deleted
        Enter();
    }
    void Enter() { player.TapAt(Middle(*player.Find("Start").Get<Button>())); }
    void OpenTheDoor() {
        for (int patience = 0; !player.Sees("Start") && !HasFailure(); ++patience) {
            if (patience == 60) player.Picture("stuck");
            ASSERT_LT(patience, 60) << Story() << "the title never opens";
            if (Engine::IsQuitting()) player.Restart();
            ReadMessages();
            player.Seconds(1);
        }
    }
    /// Each repeats the request that got no answer.
    void ReadMessages() {
        // The store's question stays through every scene, above them.
        for (ServiceCard* card : Scenes::FindShown<ServiceCard>()) card->Btn_No();
        for (int messages = 0; player.Sees("Ok") && messages < 10; ++messages) {
            player.TapAt(Middle(*player.Find("Ok").Get<Button>()));
            player.Seconds(1);
        }
    }

    /// The dungeon is fetched there while it is open here.
    void PlayOnAnotherDevice() {
        if (GetIsAccountLeaving()) return;  // nothing is left to fetch
        GoAndCompare(
            [this] {
                Note("(another device)");
                const std::string user = GetUserID();
                HttpPlayer device(player.Server().Port());
                device.userId = user;
                device.uuid = GetUserUUID();
                device.Post("Backup/backup_upload", {{"pw", kPassword}});
                device.Post("Backup/backup_download", {{"backup_user_id", user}, {"pw", kPassword}});

                const auto isAtTheTitle = [] { return Scenes::ActiveName() == "TitleScene"; };
                for (int taps = Below(15); taps >= 0 && !isAtTheTitle(); --taps) TapButtons();
                for (int patience = 0; !isAtTheTitle() || !player.Sees("PopUp"); ++patience) {
                    ASSERT_LT(patience, 20) << Story() << "nobody says that the dungeon has left";
                    if (!isAtTheTitle() || player.Sees("Start")) Scenes::Load("MainScene");
                    player.Seconds(3);
                }
                ReadMessages();
                Fetch(user);
                Enter();
            },
            false);
    }
    void Fetch(const std::string& user) {
        const Ref<DataOptionHandler> account = DataOptionHandler::Instance();
        account->IDInput_LoadDataPopup->SetValue(user);
        account->PasswordInput_LoadDataPopup->SetValue(kPassword);
        account->Btn_LoadData();
        player.WaitForShown("Ok");
        ReadMessages();
        OpenTheDoor();
        EXPECT_EQ(GetUserID(), user) << Story();
    }

    /// Leaves this dungeon to the server and fetches the other one, which begins on a new device.
    void ChangeAccount() {
        RestartAndCompare();
        Note("(another account)");
        Scenes::Load("TitleScene");
        player.Frames(2);
        OpenTheDoor();
        const Ref<DataOptionHandler> account = DataOptionHandler::Instance();
        account->PasswordInput_SaveDataPopup->SetValue(kPassword);
        account->Btn_SetPassword();
        player.WaitForShown("Ok");
        ReadMessages();
        const std::pair left(GetUserID(), Belongings::OnTheServer());
        if (other.first.empty()) {
            Store::Player().DeleteAll();
            player.Restart();
            OpenTheDoor();
            Begin();
        } else {
            Fetch(other.first);
            EXPECT_EQ(Belongings::OnTheServer(), other.second) << Story();
        }
        other = left;
    }

    /// Nobody is stuck as long as taps change something.
    void LookAround() {
        std::string look = Scenes::ActiveName();
        ++visits[look];
        if (const std::size_t end = lastTouch.find('/'); lastTouch.substr(0, end) != look) ways[lastTouch] = look;
        const auto buttons = Reachable();
        for (const Button* button : buttons) look += ' ' + button->Object().name;
        sameLooks = look == lastLook ? sameLooks + 1 : 0;
        lastLook = look;
        // A hand may point at what isn't a button, such as a slider.
        const bool hasButtons = Scenes::ActiveName() != "ComicScene" && !player.Sees("Hand");
        coveredLooks = hasButtons && buttons.empty() && !Web::IsBusy() ? coveredLooks + 1 : 0;
        if (coveredLooks == 25) {
            Wait(20);  // something may be announced, or the game begins anew on a new day
            if (!Reachable().empty()) coveredLooks = 0;
        }
        if (sameLooks < 120 && coveredLooks < 25) return;
        player.Picture("stuck");
        ADD_FAILURE() << Story() << "nothing changes any more: " << look;
    }

    void CheckTheFloors() const {
        if (!IsArranging() || !Input::Touches().empty()) return;
        for (const auto& [floor, place] : OnTheFloors())
            EXPECT_LT(Distance(place, floor->Inside(place)), 0.5f) << Story() << "off floor " << floor->Index;
    }

    void Note(const std::string& what) { story.push_back(Scenes::ActiveName() + "/" + what); }
    std::string Story() const {
        const std::size_t from = story.size() > 16 ? story.size() - 16 : 0;
        return fmt::format("after {} steps: {}\n", story.size(),
                           fmt::join(story.begin() + static_cast<std::ptrdiff_t>(from), story.end(), " "));
    }

    /// What was reached, so that a long game can be steered to the rest.
    void Report() const {
        for (const auto& [title, counts] : {std::pair("scenes", &visits), std::pair("orders", &requests),
                                            std::pair("wishes", &fulfilled), std::pair("missed", &missed)}) {
            std::cout << title;
            for (const auto& [name, count] : *counts) std::cout << ' ' << name << ' ' << count;
            std::cout << '\n';
        }
    }

    Calendar calendar;
    Player player;
    std::optional<GoBetween> between;
    std::atomic<bool> losesAnswers = false, isFarAway = false;
    std::mutex counting;
    std::map<std::string, int> requests, visits, touches, fulfilled, missed;
    std::map<std::string, std::string> ways;  // from a button to a scene
    std::string lastTouch;
    std::atomic<int> answers = 0;
    bool hasLostAnswers = false;

    std::mt19937 chance{static_cast<std::uint32_t>(Setting("DRUVAN_PLAY_SEED", 1))};
    std::vector<void (RandomPlay::*)()> incidents;
    std::pair<std::string, std::string> other;  // the account that isn't here, and what it owns
    std::vector<std::string_view> wish;         // its next button last
    int patience = 0;
    std::vector<std::string> story = {"begin"};
    std::string lastScene, lastLook;
    int sameLooks = 0, coveredLooks = 0;
};

}  // namespace

TEST_P(RandomPlay, NothingIsLostAndNobodyIsStuck) {
    const int steps = Setting("DRUVAN_PLAY_STEPS", 100);
    for (int step = 1; step <= steps && !HasFailure(); ++step) {
        // A long game has calm times, in which it gets on.
        const int calm = step / 100 % 4 == 0 ? 9 : 60;
        step % calm == 0 ? Incident() : Step();
        if (Engine::IsQuitting()) Restart();
        LookAround();
        CheckTheFloors();
    }
    if (steps > 100) Report();
}
INSTANTIATE_TEST_SUITE_P(Starts, RandomPlay, testing::Values(Start::New, Start::PastTheLessons, Start::FarAdvanced),
                         testing::PrintToStringParamName());
