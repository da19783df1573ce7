#pragma once

#include <string>
#include <string_view>
#include <vector>

enum class NotificationType {
    NoneGrant,
    CoinGrant,
    DiamondGrant,
    LifeGrant,
    ItemGrant,
    MonsterGrant,
    PremiumPassGrant
};

/// A letter to the player. What it gives comes when it is received.
struct Notification {
    int NotificationID = 0;
    std::string Title;
    /// "/" begins a new line.
    std::string Text;
    ::NotificationType NotificationType{};
    int NotificationValue = 0;
    int NotificationQuantity = 0;

    Notification() = default;
    /// Fields with "," between them; what can't be read stays empty.
    explicit Notification(std::string_view text);

    /// Letters with ";" between them; none in an empty text.
    static std::vector<Notification> ReadList(std::string_view text);
    std::string Lines() const;
};
