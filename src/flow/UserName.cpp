/*
 * Writes names on labels and changes the player's own through the server. Change stores the new
 * name and raises Changed in the request's Keep step, and hands the caller's `answered` to both
 * Success and Failure.
 */
#include "flow/UserName.h"

#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/draw/Text.h"
#include "platform/text/Terms.h"
#include "platform/text/Utf8.h"

void UserName::Show(Text& label, const std::string& name) {
    label.rich = false;
    label.text = Utf8::IsBlank(name) ? Terms::Find("Ruler/Druvan") : name;
}

Event<>& UserName::Changed() {
    static Event<> changed;
    return changed;
}

void UserName::Change(Component& owner, std::string name, std::function<void()> answered) {
    ServerRequest(URLCommon::URL_SetName, {{"name", name}})
        .Keep([name](const ServerReply&) {
            // Stored before the event, so that subscribers who read the name get the new one.
            DataStorageHandler::SetUserName(name);
            Changed().Raise();
        })
        .Success([answered](const ServerReply&) { answered(); })
        .Failure(answered)
        .Send(owner);
}
