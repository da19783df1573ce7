#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "protocol/Unlocks.h"
#include "server/Sender.h"
#include "server/World.h"
#include "server/requests/Requests.h"
#include "server/state/Player.h"

/// An account on a server of its own in the same program. What it owns is read there; everything else is asked for, as
/// the game does.
class Account {
public:
    using Fields = Sender::Fields;
    using Payload = std::vector<std::string>;

    /// The same luck gives the same life.
    explicit Account(unsigned luck);

    void SetTime(std::chrono::seconds sinceTheStart);
    std::chrono::seconds Time() const { return time; }

    /// The reply's payload, padded with empty fields; nothing when the server refuses.
    std::optional<Payload> Ask(std::string_view operation, const Fields& fields = {},
                               std::vector<std::string> digested = {});
    /// Everything that is owned at this moment.
    Server::Player Now();
    int Lives() { return Now().account.life.At(Now().now).lives; }
    bool Has(int item) { return Now().Quantity(item) > 0; }
    bool Has(const Unlocks::Feature& feature) { return Has(feature.marker); }

    const Server::GameData& Data() const { return world.data; }
    Server::World& World() { return world; }

private:
    Server::World world{{}};
    Server::Requests requests{world};
    Sender sender;
    std::chrono::seconds time{};
};

/// "1;2;3": without empty entries.
std::vector<std::string_view> Entries(std::string_view list);
/// A number of a list: Part("0,12,5", 1) is 12; 0 where there is none.
int Part(std::string_view list, std::size_t index);
