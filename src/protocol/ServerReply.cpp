/*
 * Splits a server's answer and checks it once, on construction; from then on an empty failure
 * stands for success.
 */
#include "protocol/ServerReply.h"

#include "platform/text/Numbers.h"
#include "protocol/EncryptionHandler.h"

ServerReply::ServerReply(std::string newText) : text(std::move(newText)), fields(Protocol::SplitReply(text)) {
    const std::string result = EncryptionHandler::GetDruvanServerSuccess(text);
    // An empty result must get words here, or IsSuccess would take it for a success.
    if (result != "Success") failure = result.empty() ? "refused without a reason" : result;
}

bool ServerReply::IsWhole() const {
    const bool hasFrame = fields.size() > Protocol::kFirstPayloadField && Numbers::TryInt(fields[0]);
    // Status 1 with a failed check is a damaged success; any other number is a refusal, which
    // needs no more than its frame.
    return hasFrame && (IsSuccess() || fields[0] != "1");
}

bool ServerReply::IsFromUnknownAccount() const {
    return failure == Protocol::kUnknownAccount;
}
