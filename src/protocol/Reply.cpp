#include "protocol/Reply.h"

#include "protocol/EncryptionHandler.h"

std::string Protocol::SuccessReply(std::span<const std::string> payload, std::string_view message) {
    std::string reply = "1&";
    reply.append(message).append("&");
    if (payload.empty()) return reply + "&";
    reply += EncryptionHandler::GetDruvanSHA256(payload);
    for (const std::string& field : payload) reply.append("&").append(field);
    return reply;
}

std::string Protocol::RefusalReply(std::string_view reason, std::string_view status) {
    std::string reply(status);
    return reply.append("&").append(reason).append("&&");
}

std::vector<std::string> Protocol::SplitReply(std::string_view reply) {
    std::vector<std::string> fields;
    for (std::size_t begin = 0;;) {
        const std::size_t end = reply.find('&', begin);
        fields.emplace_back(reply.substr(begin, end - begin));
        if (end == std::string_view::npos) return fields;
        begin = end + 1;
    }
}
