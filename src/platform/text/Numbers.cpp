/*
 * Reads and writes numbers in one form, whatever the locale. All parsing goes through Read, which
 * TryInt and TryFloat wrap; the other readers only decide what a failure turns into, a fallback or
 * a FormatError.
 */
#include "platform/text/Numbers.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>

#include "platform/text/Split.h"

namespace Numbers {

namespace {

template <class Number>
std::optional<Number> Read(std::string_view text) {
    text = Trim(text);
    // from_chars takes a minus but no plus, so one plus is dropped: "+5" reads as 5, while "+-5"
    // keeps its plus and fails.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Stopping early is a failure too, or "12abc" would read as 12.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

template <class Number>
Number Required(std::optional<Number> value, std::string_view text) {
    if (!value) throw FormatError(fmt::format("not a number: \"{}\"", text));
    return *value;
}

}  // namespace

std::optional<int> TryInt(std::string_view text) {
    return Read<int>(text);
}
std::optional<float> TryFloat(std::string_view text) {
    const auto value = Read<float>(text);
    // from_chars also accepts "inf" and "nan", which count as no number here.
    return value && std::isfinite(*value) ? value : std::nullopt;
}

int IntOr(std::string_view text, int fallback) {
    return TryInt(text).value_or(fallback);
}
float FloatOr(std::string_view text, float fallback) {
    return TryFloat(text).value_or(fallback);
}

int Int(std::string_view text) {
    return Required(TryInt(text), text);
}
float Float(std::string_view text) {
    return Required(TryFloat(text), text);
}

std::string Text(float value) {
    return fmt::format("{}", value);
}

std::string OneDecimalAtMost(float value) {
    // 0.25 becomes 2.5, then 3, then 0.3.
    return fmt::format("{}", std::round(static_cast<double>(value) * 10) / 10);
}

std::string List(std::span<const int> values, std::string_view separator) {
    return fmt::format("{}", fmt::join(values, separator));
}

std::vector<int> ReadList(std::string_view text, std::string_view separator) {
    std::vector<int> values;
    // Split would give one empty part, on which Int throws.
    if (text.empty()) return values;
    for (const auto part : Split(text, separator)) values.push_back(Int(part));
    return values;
}

}  // namespace Numbers
