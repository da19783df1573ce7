#include "protocol/Reply.h"

#include "protocol/Digest.h"

std::string Protocol::SuccessReply(std::span<const std::string> payload, std::string_view message) {
    std::string reply = "1&";
    reply.append(message).append("&");
    if (payload.empty()) return reply + "&";
    reply += ValuesDigest(payload);
    for (const std::string& field : payload) reply.append("&").append(field);
    return reply;
}

std::string Protocol::RefusalReply(std::string_view reason, std::string_view status) {
    std::string reply(status);
    return reply.append("&").append(reason).append("&&");
}

std::string Protocol::CheckReply(std::string_view reply) {
    const std::vector<std::string> fields = SplitReply(reply);
    if (fields.size() <= kFirstPayloadField) return "Length Error";
    if (fields[0] != "1") return fields[1];
    if (fields[2].empty() && fields[3].empty()) return "Success";
    const std::string digest = ValuesDigest(std::span(fields).subspan(kFirstPayloadField));
    if (digest != fields[2]) return "encryption info error => " + digest + " , " + fields[2];
    return "Success";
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
