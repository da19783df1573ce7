/*
 * Derives a fighting style's picture addresses from the name of its enum value, and its tint from
 * the value's number.
 */
#include "core/art/TypeLook.h"

#include <fmt/format.h>

#include <array>

#include "platform/object/EnumNames.h"

namespace {

// Indexed by the number of the CharacterType, so the order has to follow the enum. For a value
// past the end, at() throws.
constexpr std::array kTints = {
    Colour{1, 0.48f, 0.37f, 1}, Colour{0.45f, 0.85f, 0.38f, 1}, Colour{0.42f, 0.72f, 1, 1},
    Colour{1, 0.88f, 0.54f, 1}, Colour{0.82f, 0.54f, 1, 1},
};

}  // namespace

Picture TypeLook::Ground(CharacterType type) {
    return fmt::format("card/{}", EnumNames<CharacterType>::Of(type));
}
Picture TypeLook::Icon(CharacterType type) {
    return fmt::format("type/{}", EnumNames<CharacterType>::Of(type));
}
Picture TypeLook::Sign(CharacterType type) {
    return fmt::format("sign/{}", EnumNames<CharacterType>::Of(type));
}
Colour TypeLook::Tint(CharacterType type) {
    return kTints.at(static_cast<std::size_t>(type));
}
