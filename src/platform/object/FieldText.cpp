/*
 * Turns the text of file attributes into typed field values and throws FileError for text that
 * does not fit. Composite readers split or slice the text and pass the pieces to ReadNumber or
 * HexByte. References to objects are only noted here and resolved in a later step.
 */
#include "platform/object/FieldText.h"

#include <charconv>

#include "platform/object/SceneObject.h"

namespace {

template <class Number>
Number ReadNumber(std::string_view text) {
    Number value{};
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Both checks are needed: from_chars stops quietly at the first foreign character, so "12px"
    // gives 12 without a fault but with an end short of the text.
    if (fault != std::errc{} || end != text.data() + text.size())
        throw FileError("\"" + std::string(text) + "\" is no number");
    return value;
}

// Reads two hex digits at place as a share of 255: "80" is 128, so about 0.502. The caller has
// checked that both digits lie within the text.
float HexByte(std::string_view text, std::size_t place) {
    int value = 0;
    const char* const end = text.data() + place + 2;
    if (std::from_chars(text.data() + place, end, value, 16).ptr != end)
        throw FileError("\"" + std::string(text) + "\" is no colour");
    return static_cast<float>(value) / 255;
}

}  // namespace

std::vector<std::string_view> Words(std::string_view text) {
    std::vector<std::string_view> words;
    std::size_t start = text.find_first_not_of(' ');
    while (start != std::string_view::npos) {
        // For the last word end is npos, so substr takes the rest and min keeps the next search
        // within the text.
        const std::size_t end = text.find(' ', start);
        words.push_back(text.substr(start, end - start));
        start = text.find_first_not_of(' ', std::min(end, text.size()));
    }
    return words;
}

void FieldText<int>::Read(std::string_view text, int& field, FieldContext&) {
    field = ReadNumber<int>(text);
}
void FieldText<float>::Read(std::string_view text, float& field, FieldContext&) {
    field = ReadNumber<float>(text);
}

void FieldText<bool>::Read(std::string_view text, bool& field, FieldContext&) {
    if (text != "true" && text != "false") throw FileError("\"" + std::string(text) + "\" is neither true nor false");
    field = text == "true";
}

void FieldText<Vec2>::Read(std::string_view text, Vec2& field, FieldContext&) {
    const auto words = Words(text);
    if (words.size() != 2) throw FileError("\"" + std::string(text) + "\" should be two numbers");
    field = {ReadNumber<float>(words[0]), ReadNumber<float>(words[1])};
}

void FieldText<Colour>::Read(std::string_view text, Colour& field, FieldContext&) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#')
        throw FileError("\"" + std::string(text) + "\" should be #RRGGBB or #RRGGBBAA");
    field = {HexByte(text, 1), HexByte(text, 3), HexByte(text, 5), text.size() == 9 ? HexByte(text, 7) : 1};
}

void FieldText<Ref<SceneObject>>::Read(std::string_view text, Ref<SceneObject>& field, FieldContext& context) {
    // The name is copied because the text may be gone by then; field and context are held by
    // reference and must outlive the step.
    context.Later([name = std::string(text), &field, &context] { field = &context.FindObject(name); });
}
