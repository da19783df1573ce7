#pragma once

#include <string>
#include <utility>
#include <vector>

#include "platform/web/FormText.h"
#include "protocol/AccountCheck.h"
#include "protocol/EncryptionHandler.h"

/// An account as the game knows it, which signs its requests.
struct Sender {
    using Fields = std::vector<std::pair<std::string, std::string>>;

    /// The form as the game builds it: the account, the fields, their digest. For some operations that covers other
    /// words than the fields' values.
    Fields Form(const Fields& fields, std::vector<std::string> digested = {}) const {
        Fields form = {{"user_id", userId}, {"check_id", Protocol::AccountCheck(uuid, userId)}};
        form.insert(form.end(), fields.begin(), fields.end());
        if (digested.empty())
            for (const auto& field : fields) digested.push_back(field.second);
        if (!digested.empty()) form.emplace_back("hash_data", EncryptionHandler::GetDruvanSHA256(digested));
        return form;
    }

    std::string userId, uuid;
};
