#pragma once

#include <array>
#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "core/SingletonTool.h"

/// The treasures on the six pedestals, two for each floor from the throne downward; 0 where one is empty.
using Pedestals = std::array<int, 6>;

/// Tells the server what the ruler wears and which treasures are at work. What it answers is stored. Lives as long as
/// the session, so that no wish is lost with the page on which it was made.
class KingStatus : public SingletonTool<KingStatus> {
public:
    void OnCreate() override;

    /// The handlers are called if their owner still lives.
    void SetKingStatus(Component& owner, const Pedestals& treasures, int king_costume_id, std::function<void()> done,
                       std::function<void()> failed = {});

    /// What the ruler wears and where its treasures stand once the server has answered all that it was asked: the next
    /// change begins there.
    Pedestals AskedTreasures() const { return wishes.empty() ? StoredTreasures() : wishes.back().treasures; }
    int AskedCostume() const;

    static Pedestals StoredTreasures();
    /// Missing places and unreadable numbers are empty.
    static Pedestals ReadTreasures(std::string_view list);

private:
    struct Wish {
        Ref<Component> owner;
        Pedestals treasures;
        int costume;
        std::function<void()> done, failed;
    };

    void SendFirst();
    Wish TakeFirst();

    std::deque<Wish> wishes;  ///< the first one is with the server
};
