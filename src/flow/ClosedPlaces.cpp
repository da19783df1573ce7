/*
 * Answers from a fixed list, empty at present, whether a place is closed. Refuse shows its message
 * only for a listed place, so while the list is empty it returns false.
 */
#include "flow/ClosedPlaces.h"

#include <algorithm>
#include <array>

#include "flow/popups/Message.h"
#include "platform/text/Terms.h"

namespace {

constexpr std::array<std::string_view, 0> kPlaces = {};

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
