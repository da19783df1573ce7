/*
 * Gives the steps of the start one way to question the server and one way to speak to the player.
 * Ask hands each reply to a reader and takes an exception from it as the sign to show a message
 * and repeat. Paths that must not continue end in Forever, so the lines after them don't run.
 */
#include "screens/flow/startup/StartUp.h"

#include <algorithm>
#include <stdexcept>

#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "platform/Log.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "platform/text/Terms.h"

namespace {

constexpr std::string_view kStopped = "-999";

}  // namespace

std::optional<std::string> StartUp::ClosedMessage(const ServerReply& reply) {
    // A stop without a message is treated like any other reply.
    if (reply.Status() != kStopped || reply.Message().empty()) return std::nullopt;
    std::string message = reply.Message();
    // "Closed/Back soon" is shown as two lines.
    std::ranges::replace(message, '/', '\n');
    return message;
}

Routine StartUp::Ask(Operation operation, std::function<ServerRequest()> request, float pauseSeconds, Reader read) {
    while (true) {
        const ServerReply reply = co_await request().Sent();
        if (pauseSeconds > 0) co_await Seconds(pauseSeconds);
        if (const auto message = ClosedMessage(reply)) co_await TellAndQuit(*message);
        if (reply.IsFromUnknownAccount()) {  // since the login; a new one tells
            Scenes::Load("TitleScene");
            co_await Forever();
        }
        // A coroutine can't co_await inside a catch block, so the flag carries the outcome out and
        // Tell runs below.
        bool isRead = false;
        try {
            read(reply);
            isRead = true;
        } catch (const std::exception& fault) {
            Log::Error("{} brought nothing that can be used ({}): Content => {}", operation.name, fault.what(),
                       reply.Failure());
        }
        if (isRead) co_return;
        // The server's own words are used only for a framed reply that has text and reports no
        // success. Otherwise, as when a successful reply can't be read, number 12 shows "12-3".
        const bool isRefused = operation.hasFrame && !reply.IsSuccess() && !reply.text.empty();
        co_await Tell(isRefused ? reply.Failure()
                                : Terms::Fill("ServerConnectError", "xx", fmt::format("{}-3", operation.errorNumber)));
    }
}

Routine StartUp::Ask(Operation operation, ServerRequest::Fields fields, Reader read) {
    co_await Ask(operation, [operation, fields] { return ServerRequest(operation, fields); }, 0, std::move(read));
}

Routine StartUp::Tell(std::string message) {
    // Shared by the popup's callback and the wait, so the flag lives as long as either of them
    // needs it.
    const auto isRead = std::make_shared<bool>(false);
    const auto onOk = [isRead] { *isRead = true; };
    PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->MessagePopUp(std::move(message), onOk));
    co_await Until([isRead] { return *isRead; });
}

Routine StartUp::TellAndQuit(std::string message) {
    co_await Tell(std::move(message));
    Engine::Quit();
    co_await Forever();
}

Wait StartUp::Forever() {
    return Until([] { return false; });
}

void StartUp::Require(const ServerReply& reply) {
    if (!reply.IsSuccess()) throw std::runtime_error("refused");
}
