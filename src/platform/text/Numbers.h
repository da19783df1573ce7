#pragma once

#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

/// Numbers as texts, the same in every country: a point before the decimals and nothing between the thousands.
namespace Numbers {

/// A text that had to be a number and isn't.
struct FormatError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A whole number that fits, with or without a sign; blanks around it don't matter.
std::optional<int> TryInt(std::string_view text);
std::optional<float> TryFloat(std::string_view text);

/// For values whose faults don't matter: anything else reads as the fallback.
int IntOr(std::string_view text, int fallback = 0);
float FloatOr(std::string_view text, float fallback = 0);

/// For values that must be there: anything else throws FormatError.
int Int(std::string_view text);
float Float(std::string_view text);

/// The shortest text that reads back as the same value: "1.32", "5".
std::string Text(float value);
/// At most one decimal, rounded half away from zero: "123.5", "100".
std::string OneDecimalAtMost(float value);

/// "21,22,23". The reader throws FormatError; an empty text is an empty list.
std::string List(std::span<const int> values, std::string_view separator = ",");
std::vector<int> ReadList(std::string_view text, std::string_view separator = ",");

}  // namespace Numbers
