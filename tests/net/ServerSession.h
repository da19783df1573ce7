/*
 * Starts a game server, points the game's requests at it and registers an account, so that a
 * derived test begins with a known user.
 */
#pragma once

#include "core/GameTest.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/web/Web.h"
#include "protocol/Settings.h"
#include "server/GameServer.h"

/// The game's own requests against a server of its own, with a new account.
class ServerSession : public GameTest {
protected:
    static constexpr const char* kUuid = "0f8fad5b-d9cb-469f-a165-70867728950e";

    // The server is ready although it is declared last, because members are built before this body
    // runs. Registering goes without an account, as the user ID only comes with the reply, in
    // front of the first semicolon of reply[3].
    ServerSession() {
        URLCommon::SetBaseAddress(server.Address());
        ServerRequest(URLCommon::URL_Register,
                      {{"uuid", kUuid}, {"os", "test"}, {"app_version", std::string(Protocol::kVersion)}})
            .WithoutAccount()
            .Success([](const ServerReply& reply) {
                DataStorageHandler::SetUserID(reply[3].substr(0, reply[3].find(';')));
                DataStorageHandler::SetUserUUID(kUuid);
                DataStorageHandler::SetUserHasRegistered();
            })
            .Send(NewObject().Add<Asker>());
        Settle();
    }

    /// Frames until every request has been answered.
    void Settle() {
        Frames(2);
        // An answer may set off another request, so the loop looks again after the frames that
        // deliver it.
        while (Web::IsBusy()) {
            Web::WaitForAnswer(1);
            Frames(2);
        }
    }

    class Asker : public Component {};

    Server::GameServer server;
};
