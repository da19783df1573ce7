/*
 * Brings the player's state up to date behind a loading bar, with two routines that OnStart sets
 * going. StartGame goes through version, registration or opening, login and downloads in a fixed
 * order, and raises the counter's limit through Reached as steps finish. ShowProgress draws the
 * counter in each frame and reveals the start button when it is done. Where the start must not go
 * on, StartGame is left waiting in StartUp::Forever and so doesn't get to its last step.
 */
#include "screens/flow/startup/TitleSceneManager.h"

#include "core/PlayerStores.h"
#include "core/SoundBase.h"
#include "core/state/Values.h"
#include "net/URLCommon.h"
#include "platform/draw/Pictures.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"
#include "platform/services/Device.h"
#include "platform/sound/Sound.h"
#include "platform/text/Numbers.h"
#include "protocol/Settings.h"
#include "protocol/replies/Ruler.h"
#include "screens/flow/startup/NewAccount.h"
#include "screens/flow/startup/OwnDungeon.h"
#include "screens/flow/startup/StartUp.h"
#include "screens/flow/startup/StartUpDownloads.h"
#include "screens/flow/startup/TutorialFlags.h"

SCENE_COMPONENT(TitleSceneManager, Text_StaticVersion, RegisterHandler, LoginHandler, StartButton, TitleLoadingUI,
                TitleLoadingProgressText, TitleLoadingBar, Account, Btn_StartGame)

using namespace DataStorageHandler;

namespace {

constexpr float kLastStretchInterval = 0.008f;
// What a new player sees next. Drawing it for the first time takes seconds.
constexpr const char* kFirstPictures[] = {"thing/earth",   "place/comic-2",      "place/comic-ruler",
                                          "place/comic-1", "place/comic-heroes", "place/room-5",
                                          "place/hall",    "place/room-0",       "place/opening-fight"};

}  // namespace

void TitleSceneManager::OnStart() {
    // Stays out of reach until ShowProgress has ended, since the scenes behind it need what
    // StartGame loads.
    StartButton->interactable = false;
    StartButton->Object().SetShown(false);
    Text_StaticVersion->text = fmt::format("ver {}", Protocol::kVersion);
    SoundBase::PlayMusic(SoundBase::BGM_TitleScene);
    if (!GetHasPlayerChosenInitialMonster())
        for (const char* picture : kFirstPictures) Pictures::Prepare(picture);
    Run(StartGame());
    Run(ShowProgress());
}

Routine TitleSceneManager::StartGame() {
    // Who has registered, or has stores on this device, needs his dungeon opened before the values
    // below are read, and the version reply tells on which server it is. With neither there is
    // nothing to open, and the version is asked for after registering.
    if (GetUserHasRegistered() || !PlayerStores::All().empty()) {
        co_await PHP_SelectVersionInfo();
        co_await OwnDungeon::Open(server);
        Reached(15);
    }
    SetStaticAppversion(Numbers::Float(Protocol::kVersion));
    // Goes on from here only if the deletion failed; otherwise FinishLeaving doesn't return.
    if (GetIsAccountLeaving()) co_await FinishLeaving();
    if (GetUserHasRegistered()) {
        co_await ServerRequest::SendOpen();
        Reached(30);
    } else {
        co_await RegisterHandler->RegisterCor();
        Reached(10);
        co_await PHP_SelectVersionInfo();
        Reached(20);
    }
    Sound::SetMusicVolume(GetBgmSwitch() ? 1 : 0);  // another dungeon may have been open when it began
    // Until now it would have stored or deleted the dungeon on another server.
    Account->SetShown(true);
    co_await LoginHandler->Login();
    // Either branch above has asked for the version by now, so the server is the one from that
    // reply.
    PlayerStores::Settle(server);
    Reached(40);
    co_await StartUpDownloads::PHP_GetMonsterBaseDatas();
    Reached(50);
    co_await StartUpDownloads::PHP_GetEnemyBaseDatas();
    Reached(60);
    co_await StartUpDownloads::PHP_GetSkillDatas();
    Reached(70);
    co_await StartUpDownloads::PHP_LoadDetailCharacterInfo();
    Reached(80);
    co_await StartUpDownloads::PHP_GetChallengeStageDifficulty();
    Reached(90);
    co_await StartUpDownloads::PHP_GetChallengeStageInfo();
    Reached(95);
    co_await StartUpDownloads::PHP_GetEventList();
    TutorialFlags::CheckTutorial();
    // Set after the last download, so it applies only to what the counter still has to cover.
    counter.TimeInterval = kLastStretchInterval;
    Reached(100);
}

Routine TitleSceneManager::FinishLeaving() {
    const ServerReply reply = co_await ServerRequest(URLCommon::URL_DeleteAccount, {{"user_check", "1"}}).Sent();
    // An account that the server doesn't know counts as deleted, so a repeated request also ends
    // the leaving. After any other failure the mark is cleared and the start goes on with the
    // account.
    if (!reply.IsSuccess() && !reply.IsFromUnknownAccount()) {
        SetIsAccountLeaving(false);
        co_return;
    }
    NewAccount::Forget();
    Scenes::Load("TitleScene");
    // Keeps StartGame from going on to log in with the account just forgotten while the scene is
    // loaded anew.
    co_await StartUp::Forever();
}

Routine TitleSceneManager::ShowProgress() {
    while (!counter.Advance(Time::Delta())) {
        TitleLoadingProgressText->text = fmt::format("{}%", counter.LoadingProgress);
        // The slider takes a fraction: at 45 the text reads 45% and the bar stands at 0.45.
        TitleLoadingBar->SetValue(static_cast<float>(counter.LoadingProgress) / 100);
        co_await NextFrame();
    }
    TitleLoadingUI->SetShown(false);
    StartButton->interactable = true;
    StartButton->Object().SetShown(true);
}

void TitleSceneManager::Btn_StartGame() {
    Scenes::Load(GetHasPlayerChosenInitialMonster() ? "MainScene" : "ComicScene");
}

Routine TitleSceneManager::PHP_SelectVersionInfo() {
    constexpr Operation operation = URLCommon::URL_SelectVersionInfo;
    float newest = 0;
    std::string page;
    // The reply is written into locals by reference; they live in this routine's frame, which
    // lasts while it is suspended.
    co_await StartUp::Ask(
        operation, [=] { return ServerRequest(operation, {{"os", "1"}}).WithoutProof(); }, StartUp::kPauseSeconds,
        [&](const ServerReply& reply) {
            StartUp::Require(reply);
            newest = Numbers::Float(reply[NewestVersion::Number]);
            page = reply[NewestVersion::Page];
            const bool isNamed = reply.Count() > NewestVersion::Server;  // an older one isn't
            server = isNamed ? reply[NewestVersion::Server] : "";
        });
    // An equal or lower number lets the start go on; only a higher one leads to the page.
    if (newest <= Numbers::Float(Protocol::kVersion)) co_return;
    Device::OpenInBrowser(page);
    co_await StartUp::Forever();
}
