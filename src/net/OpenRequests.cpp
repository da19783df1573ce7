/*
 * Keeps the open requests as one JSON text in the player's store. Each change reads the whole
 * list, alters it and writes it back; text that can't be parsed is logged and counts as an empty
 * list.
 */
#include "net/OpenRequests.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "platform/Log.h"
#include "platform/store/Store.h"

namespace OpenRequests {

// The member names are the stored keys, and a key that isn't in the text leaves its member at the
// default.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Request, id, operation, errorNumber, fields, hashed, isForeseen)

namespace {

constexpr std::string_view kKey = "OpenRequests";

void Save(const std::vector<Request>& requests) {
    Store::Player().SetText(kKey, nlohmann::json(requests).dump());
}

}  // namespace

std::vector<Request> All() {
    const std::string text = Store::Player().GetText(kKey);
    if (text.empty()) return {};
    try {
        return nlohmann::json::parse(text).get<std::vector<Request>>();
    } catch (const nlohmann::json::exception& fault) {
        Log::Error("The open requests can't be read ({}): {}", fault.what(), text);
        return {};
    }
}

void Add(const Request& request) {
    auto requests = All();
    // Any new request displaces a foreseen one, so at most one is in the list.
    std::erase_if(requests, &Request::isForeseen);
    requests.push_back(request);
    Save(requests);
}

bool HasForeseen() {
    return std::ranges::any_of(All(), &Request::isForeseen);
}

void Remove(std::string_view id) {
    auto requests = All();
    std::erase_if(requests, [&](const Request& request) { return request.id == id; });
    Save(requests);
}

}  // namespace OpenRequests
