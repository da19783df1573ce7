/*
 * Takes fallen heroes from the player and joins the remaining quantities into text.
 */
#include "server/operations/FallenHeroes.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/text/Split.h"
#include "server/operations/Lists.h"
#include "server/state/Player.h"

namespace Server {

std::string LoseHeroes(Player& player, const std::string& list) {
    const auto fallen = ReadQuantities(list);
    return Join(fallen, ";", [&](const auto& entry) {
        const auto& [hero, count] = entry;
        // No more fall than the player owns: 5 named of 3 owned leave 0.
        return fmt::format("{},{}", hero, player.ChangeHero(hero, -std::min(count, player.HeroQuantity(hero))));
    });
}

}  // namespace Server
