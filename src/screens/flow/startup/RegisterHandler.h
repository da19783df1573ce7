#pragma once

#include <string_view>

#include "platform/draw/Text.h"
#include "platform/object/Component.h"

class ServerReply;

/// Makes an account on the game server for a player who has none, and the first values of his state.
class RegisterHandler : public Component {
public:
    Ref<Text> TextUserID;

    /// Ends when the account is stored. Every attempt has a UUID of its own.
    Routine RegisterCor();

private:
    void SetRegisterResult(const ServerReply& reply, std::string_view uuid);
};
