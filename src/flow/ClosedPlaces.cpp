#include "flow/ClosedPlaces.h"

#include <algorithm>

#include "flow/popups/Message.h"
#include "platform/text/Terms.h"

namespace {

constexpr std::string_view kPlaces[] = {
    // The guided beginning: a player without it finds everything open from the start.
    "Tutorial",
};

}  // namespace

std::span<const std::string_view> ClosedPlaces::All() {
    return kPlaces;
}

bool ClosedPlaces::Contain(std::string_view place) {
    return std::ranges::find(kPlaces, place) != std::end(kPlaces);
}

bool ClosedPlaces::Refuse(std::string_view place) {
    if (!Contain(place)) return false;
    Message::Show(Terms::Find("Popup/Popup_ComingSoon"));
    return true;
}
