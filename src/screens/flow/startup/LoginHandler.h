#pragma once

#include <string>

#include "platform/draw/Text.h"
#include "platform/object/Component.h"

/// Brings the player's state on this device into line with the account on the server: the login and the downloads
/// that follow it. Nothing is stored before all replies have passed their checks.
class LoginHandler : public Component {
public:
    Ref<Text> TextUserID;
    /// A line for every attempt that failed.
    std::string LoginErrorMsg;

    void OnStart() override;

    /// Ends when everything is stored. After three failed attempts, or when the server does not know the account, the
    /// player is told and the start ends here.
    Routine Login();

private:
    /// For an account of which nothing is left on its server, which the player is told. Never goes on.
    Routine BeginAnew();
    /// Shows the account and the way to the support page. Never goes on.
    Routine ShowDataBackupMsg();
};
