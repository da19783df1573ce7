/*
 * Starts the game, on its own or against a set server address. The player's folder is locked and
 * the stores are opened first; a failure there is kept as text, because no screen exists yet to
 * show it. Without an address or a failure, a server is built on another thread while the engine
 * starts, and a component then polls for it each frame. The title screen opens if nothing failed,
 * otherwise a closed door with the kept text.
 */
#include <chrono>
#include <future>

#include "core/DeveloperTools.h"
#include "core/PlayerStores.h"
#include "core/art/Baked.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "devtools/DebugPanelHandler.h"
#include "net/URLCommon.h"
#include "platform/CommandLine.h"
#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "platform/store/FolderLock.h"
#include "platform/store/Store.h"
#include "platform/text/Terms.h"
#include "protocol/Settings.h"
#include "screens/flow/startup/ClosedDoor.h"
#include "server/GameServer.h"

namespace {

/// What the player reads when the game can't start.
const std::string& TextFor(const std::exception& fault) {
    Log::Error("The game can't start: {}", fault.what());
    if (dynamic_cast<const FolderLock::Taken*>(&fault)) return Terms::Find("Start/AlreadyOpen");
    const bool isRefusedByTheDisk = dynamic_cast<const Database::Unwritable*>(&fault) ||
                                    dynamic_cast<const std::filesystem::filesystem_error*>(&fault);
    return Terms::Find(isRefusedByTheDisk ? "Start/DiskRefuses" : "Start/CantStart");
}

/// The game's own server. It starts on another thread while the window opens; requests wait until it is there.
class BuiltInServer : public Component {
public:
    using Starting = std::future<std::unique_ptr<Server::GameServer>>;
    // Invalid until main moves the running start in, and again once its result is taken; OnFrame
    // does nothing in both cases.
    Starting starting;

    static Starting Begin() {
        // The policy must be named: by default a task may be deferred until get(), and OnFrame
        // would then never see it ready.
        return std::async(std::launch::async, [] {
            return std::make_unique<Server::GameServer>(
                Server::ServerSettings{.stateFolder = Folders::PlayerData() / "server",
                                       .identity = "own",
                                       .isTest = DeveloperTools::AreAsked()});
        });
    }

    void OnFrame() override {
        using namespace std::chrono_literals;
        // A wait of zero seconds only polls, so a slow start doesn't hold up the frame.
        if (!starting.valid() || starting.wait_for(0s) != std::future_status::ready) return;
        if (!PopUpManager::isInitialized()) return;  // a failure must be told
        try {
            // Rethrows here what the constructor threw on the other thread. The future is empty
            // afterwards either way, so a failure is told once.
            server = starting.get();
            URLCommon::SetBaseAddress(server->Address());
            if (server->StateOutcome() == SpareCopy::Outcome::Replaced) Tell(Terms::Find("Start/Replaced"), {});
            if (server->StateOutcome() == SpareCopy::Outcome::Lost) Tell(Terms::Find("Start/Lost"), {});
        } catch (const std::exception& fault) {
            Tell(TextFor(fault), &Engine::Quit);
        }
    }

private:
    static void Tell(const std::string& text, PopUpTemplate::Callback then) {
        PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->MessagePopUp(text, std::move(then)));
    }

    std::unique_ptr<Server::GameServer> server;
};

}  // namespace

int main(int count, char** words) {
    CommandLine::AnswerHelp(count, words, "druvan: the game. It takes no arguments.\n");
    if (DeveloperTools::AreAsked()) Log::SetLevel(Log::Level::Debug);
    // Declared outside the try block, so that the folder stays locked until main returns.
    std::optional<FolderLock> lock;
    std::string obstacle;
    try {
        // Everything else takes it for granted that what the player has earned can be read and kept.
        lock.emplace(Folders::PlayerData());
        PlayerStores::Choose(!Protocol::SharedSettings().address.empty());
        Store::Player();
    } catch (const std::exception& fault) {
        obstacle = TextFor(fault);
    }
    const std::string& address = Protocol::SharedSettings().address;
    // After a failed lock no server starts, so none works in a folder that another game may hold.
    const bool isAlone = address.empty() && obstacle.empty();
    // The future needs a name: its destructor waits for the task, so an unnamed one would block
    // here. This way main waits only when it returns.
    const auto tidying = std::async(std::launch::async, [] { TidyBaked(); });  // its faults harm nobody
    auto starting = isAlone ? BuiltInServer::Begin() : BuiltInServer::Starting();
    Engine::Start({});
    if (Engine::IsQuitting()) return 1;  // no screen
    if (isAlone) {
        Scenes::PersistentRoot().AddChild("Server").Add<BuiltInServer>().starting = std::move(starting);
    } else {
        URLCommon::SetBaseAddress(address);
    }
    if (obstacle.empty()) {
        DebugPanelHandler::CreateIfAsked();
        Scenes::Load("TitleScene");
    } else {
        ClosedDoor::Open(obstacle);
    }
    Engine::Run();
    Engine::Stop();
    // A run that showed the closed door also ends with 1, though the engine ran normally.
    return obstacle.empty() ? 0 : 1;
}
