#include <chrono>
#include <future>

#include "core/DeveloperTools.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "devtools/DebugPanelHandler.h"
#include "net/URLCommon.h"
#include "platform/Engine.h"
#include "platform/Log.h"
#include "platform/assets/Folders.h"
#include "platform/object/Scenes.h"
#include "platform/store/Store.h"
#include "protocol/Settings.h"
#include "server/GameServer.h"

namespace {

/// The game's own server. It starts on another thread while the window opens; requests wait until it is there.
class BuiltInServer : public Component {
public:
    using Starting = std::future<std::unique_ptr<Server::GameServer>>;
    Starting starting;

    static Starting Begin() {
        return std::async(std::launch::async, [] {
            return std::make_unique<Server::GameServer>(Server::ServerSettings{
                .stateFolder = Folders::PlayerData() / "server", .isTest = DeveloperTools::AreAsked()});
        });
    }

    void OnFrame() override {
        using namespace std::chrono_literals;
        if (!starting.valid() || starting.wait_for(0s) != std::future_status::ready) return;
        if (!PopUpManager::isInitialized()) return;  // a failure must be told
        try {
            server = starting.get();
            URLCommon::SetBaseAddress(server->Address());
        } catch (const std::exception& fault) {
            Log::Error("The game's own server can't start: {}", fault.what());
            PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->MessagePopUp(fault.what(), &Engine::Quit));
        }
    }

private:
    std::unique_ptr<Server::GameServer> server;
};

/// Everything else takes it for granted that what the player has earned can be read and kept.
bool IsStateReady() {
    try {
        Store::Player();
        return true;
    } catch (const std::exception& fault) {
        Log::Error("The player's state can't be opened: {}", fault.what());
        return false;
    }
}

}  // namespace

int main() {
    if (!IsStateReady()) return 1;
    const std::string& address = Protocol::SharedSettings().address;
    auto starting = address.empty() ? BuiltInServer::Begin() : BuiltInServer::Starting();
    Engine::Start({});
    if (Engine::IsQuitting()) return 1;  // no screen
    if (address.empty()) {
        Scenes::PersistentRoot().AddChild("Server").Add<BuiltInServer>().starting = std::move(starting);
    } else {
        URLCommon::SetBaseAddress(address);
    }
    DebugPanelHandler::CreateIfAsked();
    Scenes::Load("TitleScene");
    Engine::Run();
    Engine::Stop();
    return 0;
}
