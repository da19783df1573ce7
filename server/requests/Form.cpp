/*
 * Turns the body of a request into decoded name and value pairs and looks them up by name. Read
 * cuts at each `&`, splits at the first `=`, and decodes both halves only then, so an encoded `&`
 * or `=` stays part of its text. Failures leave as a Refusal, and no half-read form gets out.
 */
#include "server/requests/Form.h"

#include "platform/text/Numbers.h"
#include "platform/text/Utf8.h"
#include "server/requests/Refusal.h"

namespace Server {

namespace {

constexpr std::size_t kMostFields = 16;

int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    throw Refusal("malformed form");
}

std::string Decoded(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '+') {
            result += ' ';
        } else if (text[i] != '%') {
            result += text[i];
        } else if (text.size() - i > 2) {
            // Needs two characters after the percent sign: `%41` gives 4 * 16 + 1 = 65, the letter
            // A.
            result += static_cast<char>(HexDigit(text[i + 1]) * 16 + HexDigit(text[i + 2]));
            i += 2;
        } else {
            throw Refusal("malformed form");
        }
    }
    return result;
}

}  // namespace

Form Form::Read(std::string_view body) {
    Form form;
    while (!body.empty()) {
        const std::string_view field = body.substr(0, body.find('&'));
        // The extra 1 drops the `&`; the last field has none, hence the minimum. For `a=1&b=2`
        // this removes 4 characters, then 3.
        body.remove_prefix(std::min(field.size() + 1, body.size()));
        const std::size_t equals = field.find('=');
        if (equals == std::string_view::npos || form.Size() == kMostFields) throw Refusal("malformed form");
        std::string name = Decoded(field.substr(0, equals));
        std::string value = Decoded(field.substr(equals + 1));
        if (!Utf8::IsWhole(name) || !Utf8::IsWhole(value)) throw Refusal("malformed form");
        // Compares decoded names, so `%61=1&a=2` is refused too.
        if (form.Find(name)) throw Refusal("repeated field");
        form.fields.emplace_back(std::move(name), std::move(value));
    }
    return form;
}

const std::string* Form::Find(std::string_view name) const {
    for (const auto& [fieldName, value] : fields) {
        if (fieldName == name) return &value;
    }
    return nullptr;
}

const std::string& Form::Text(std::string_view name) const {
    const std::string* value = Find(name);
    if (!value) throw Refusal("missing field");
    return *value;
}

int Form::Number(std::string_view name) const {
    return Numbers::Int(Text(name));
}

}  // namespace Server
