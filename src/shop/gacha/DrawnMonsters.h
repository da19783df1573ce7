#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Geometry.h"
#include "platform/assets/Templates.h"

struct BaseData;
struct MonsterItem;

/// The monsters of the last draw.
struct DrawnMonsters {
    std::vector<std::shared_ptr<MonsterItem>> monsterItems;
    /// The kind of each of them.
    std::vector<std::shared_ptr<BaseData>> baseDatas;

    /// Brings them in and remembers them for the scene that shows them.
    static void Take(const std::string& json);
    static DrawnMonsters Load();
    /// The kind with the most stars.
    const BaseData& Best() const;
};

/// The light that greets a monster: its colour tells how many stars it has.
struct Splendour {
    std::string_view colour;
    /// On the edges of who stands in it.
    Colour edge;
    std::string_view rays;
    /// Light that rises out of the circle.
    std::string_view shafts;
    int sparksPerSecond;

    static const Splendour& Of(int rarity);
    /// For the templates of the summoning's lights.
    Templates::Values Values() const;
};
