#pragma once

#include <string>
#include <string_view>

/// A treasure of the ruler's. Its own number is 1 to 32; as an item and in messages it is that plus 500.
struct Treasure {
    int ID = 0;
    int Quantity = 0;
    /// Below 0 until its parts have been joined.
    int Level = 0;
    std::string Description;
    std::string SkillDescription;
    std::string IconSpriteAddress;

    Treasure() = default;
    /// From item number, quantity and level with "," between them; a shorter text gives an empty record.
    explicit Treasure(std::string_view text);
};
