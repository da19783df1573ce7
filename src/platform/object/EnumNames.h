#pragma once

#include <algorithm>
#include <array>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

/// Names of an enumeration's values, read from the compiler, so that files can use them: EnumNames<Side>::Find("Left").
template <class E>
class EnumNames {
public:
    static constexpr int kCount = 128;  // values 0 to 127

    static std::optional<E> Find(std::string_view name) {
        const auto found = name.empty() ? names.end() : std::ranges::find(names, name);
        return found == names.end() ? std::nullopt : std::optional(static_cast<E>(found - names.begin()));
    }

    /// Empty for a value without a name.
    static std::string_view Of(E value) {
        const auto index = static_cast<std::size_t>(value);
        return index < names.size() ? names[index] : std::string_view{};
    }

private:
    template <E value>
    static constexpr std::string_view NameOf() {
        // "… value = Side::Left]" for a named value, "… value = (Side)7]" for any other
        constexpr std::string_view text = __PRETTY_FUNCTION__;
        constexpr std::size_t start = text.find_last_of(" :)") + 1;
        constexpr std::string_view name = text.substr(start, text.size() - start - 1);
        return name.front() >= '0' && name.front() <= '9' ? std::string_view{} : name;
    }

    template <int... index>
    static constexpr std::array<std::string_view, kCount> AllNames(std::integer_sequence<int, index...>) {
        return {NameOf<static_cast<E>(index)>()...};
    }

    static constexpr std::array<std::string_view, kCount> names = AllNames(std::make_integer_sequence<int, kCount>{});
};
