#pragma once

#include "server/GameServer.h"
#include "server/HttpPlayer.h"

/// A player whose requests are expected to end in a certain way.
class TestPlayer : public HttpPlayer {
public:
    using HttpPlayer::HttpPlayer;
    explicit TestPlayer(const Server::GameServer& server) : HttpPlayer(server.Port()) {}

    /// The payload of a reply that must succeed; parts that it lacks are empty.
    std::vector<std::string> Ask(const std::string& operation, const Fields& fields = {});
    /// The reason of a reply that must be a refusal.
    std::string Refusal(const std::string& operation, const Fields& fields = {});

    int Coins() { return Currency(1); }
    int Diamonds() { return Currency(2); }
    int Quantity(int item);
    int Lives();

    /// It stores its dungeon and fetches it, which ends the old identity.
    void ChangeDevice();

private:
    int Currency(std::size_t part);
};

/// A number of a list: Part("0;12;5", ";", 1) is 12.
int Part(std::string_view list, std::string_view separator, std::size_t index);
