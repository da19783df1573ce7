/*
 * Joins and splits the text form of replies. Both builders leave at least four fields, even
 * without payload, so a reader finds the same frame in a success and in a refusal.
 */
#include "protocol/Reply.h"

#include "protocol/EncryptionHandler.h"

namespace {

/// What players read has the wide form of the sign that stands between the fields.
std::string Words(std::string_view text) {
    std::string words;
    for (const char c : text) words += c == '&' ? "＆" : std::string(1, c);
    return words;
}

}  // namespace

std::string Protocol::SuccessReply(std::span<const std::string> payload, std::string_view message) {
    std::string reply = "1&";
    reply.append(Words(message)).append("&");
    // Without a message either this is "1&&&": the status and three empty fields.
    if (payload.empty()) return reply + "&";
    reply += EncryptionHandler::GetDruvanSHA256(payload);
    // Payload doesn't pass through Words, so a "&" inside it would begin another field.
    for (const std::string& field : payload) reply.append("&").append(field);
    return reply;
}

std::string Protocol::RefusalReply(std::string_view reason, std::string_view status) {
    std::string reply(status);
    return reply.append("&").append(Words(reason)).append("&&");
}

std::vector<std::string> Protocol::SplitReply(std::string_view reply) {
    std::vector<std::string> fields;
    for (std::size_t begin = 0;;) {
        const std::size_t end = reply.find('&', begin);
        // For the last field end is npos, and substr cuts the huge count down to what is left.
        fields.emplace_back(reply.substr(begin, end - begin));
        if (end == std::string_view::npos) return fields;
        begin = end + 1;
    }
}
