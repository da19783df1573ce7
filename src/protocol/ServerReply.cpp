#include "protocol/ServerReply.h"

#include "protocol/EncryptionHandler.h"
#include "protocol/Reply.h"

ServerReply::ServerReply(std::string newText) : text(std::move(newText)), fields(Protocol::SplitReply(text)) {
    const std::string result = EncryptionHandler::GetDruvanServerSuccess(text);
    if (result != "Success") failure = result.empty() ? "refused without a reason" : result;
}

bool ServerReply::IsFromUnknownAccount() const {
    return failure == Protocol::kUnknownAccount;
}
