#pragma once

#include <string>
#include <utility>
#include <vector>

/// What the player puts on the table, in the order in which it was first chosen.
class Selection {
public:
    void Change(int number, int change);
    int Total() const;
    /// The first `amount` of it, as the server reads a payment: "5012,20;5013,10".
    std::string Payment(int amount) const;

private:
    std::vector<std::pair<int, int>> chosen;
};
