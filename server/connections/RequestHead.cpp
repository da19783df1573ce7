/*
 * Finds out from the bytes received so far whether the first request is whole, must be refused or
 * needs more bytes. Refusals are decided from the head alone, so no body has to arrive for them.
 */
#include "server/connections/RequestHead.h"

#include <algorithm>
#include <cctype>
#include <optional>

#include "platform/text/Numbers.h"
#include "server/requests/Form.h"

namespace Server {

namespace {

constexpr std::string_view kEndOfLine = "\r\n", kEndOfHead = "\r\n\r\n";

/// The value of a head's line if it has this name, written in small letters.
std::optional<std::string_view> ValueOf(std::string_view line, std::string_view name) {
    const auto isSame = [](char a, char b) { return std::tolower(static_cast<unsigned char>(a)) == b; };
    const std::size_t colon = line.find(':');
    if (!std::ranges::equal(line.substr(0, colon), name, isSame)) return {};
    // With nothing but spaces after the colon the search finds no place, and min makes the value
    // empty.
    line.remove_prefix(std::min(line.find_first_not_of(' ', colon + 1), line.size()));
    return line;
}

}  // namespace

RequestHead RequestHead::Of(std::string_view arrived) {
    const std::size_t head = arrived.find(kEndOfHead);
    // While the end is missing, the size of what has arrived counts instead: 8192 bytes may still
    // wait for more, 8193 are refused.
    if (std::min(head, arrived.size()) > kLongestHead) return {.refusal = 431};
    if (head == std::string_view::npos) return {};
    std::optional<int> body;
    std::string_view sender;
    // The last line's end is where kEndOfHead begins, so the next step lands at head + 2 and ends
    // the loop.
    for (std::size_t line = 0; line < head; line = arrived.find(kEndOfLine, line) + kEndOfLine.size()) {
        const std::string_view text = arrived.substr(line, arrived.find(kEndOfLine, line) - line);
        if (ValueOf(text, "transfer-encoding")) return {.refusal = 411};
        if (const auto named = ValueOf(text, "x-forwarded-for")) sender = named->substr(named->find_last_of(", ") + 1);
        const auto length = ValueOf(text, "content-length");
        if (!length) continue;
        // A second length is refused even if it equals the first.
        if (body) return {.refusal = 400};
        // What isn't a number becomes -1 and is refused like a negative length.
        body = Numbers::TryInt(*length).value_or(-1);
        if (*body < 0) return {.refusal = 400};
        if (*body > static_cast<int>(Form::kMostBytes)) return {.refusal = 413};
    }
    // A head of 100 bytes and a body of 20 make 100 + 4 + 20 = 124. With 123 arrived the length is
    // 0; with 130 it is 124, and the other 6 belong to the next request.
    const std::size_t whole = head + kEndOfHead.size() + static_cast<std::size_t>(body.value_or(0));
    return {.length = arrived.size() >= whole ? whole : 0, .sender = sender};
}

}  // namespace Server
