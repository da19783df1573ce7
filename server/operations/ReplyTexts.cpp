/*
 * Writes parts of the player's state as the texts that replies carry. Most are lists with ";"
 * between entries and "," between the fields of one, while monsters are JSON objects. Nothing is
 * changed here, and totals are read at the moment of the call, so callers have to finish giving
 * and taking first.
 */
#include "server/operations/ReplyTexts.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/GrowthRules.h"
#include "server/state/Player.h"
#include "server/state/Rooms.h"

namespace Server {

namespace {

/// "2025-02-13T07:05:00"
std::string JsonMoment(DateTime moment) {
    std::string text = Dates::Text(moment);
    std::ranges::replace(text, ' ', 'T');
    return text;
}

std::string MonsterJson(const Player& player, const Monster& monster) {
    // A monster healed in the past would have a negative rest; it counts as 0.
    const auto remaining = std::max(DateTime::duration::zero(),
                                    std::chrono::duration_cast<DateTime::duration>(monster.healedAt - player.now));
    const std::string skills = Numbers::List(monster.skills);
    // Doubled braces stand for single ones in the format. The bag index is written twice, as
    // BagIndex and as ObtainNo. PersonalNo is the last skill, so a monster needs at least one. The
    // rest of the time is rounded up, so it shows 0 only once the monster is healed.
    return fmt::format(
        R"({{"BagIndex":{},"ObtainNo":{},"MonsterNo":{},"Level":{},"LevelMaxLimit":{},"RemainingSkillPoints":0,)"
        R"("UpgradedSkillPoints":[20,20,20],"SkillSerialNumbers":[{}],"SkillLevels":[{}],"PersonalNo":{},)"
        R"("HealthPointRate":{},"TimeRemaining":{},"RevivalDateTime":"{}"}})",
        monster.bagIndex, monster.bagIndex, monster.kind, monster.level, GrowthRules::LevelMax(monster.level), skills,
        Numbers::List(monster.skillLevels), monster.skills.back(), Numbers::Text(player.HealthRate(monster)),
        std::chrono::ceil<std::chrono::seconds>(remaining).count(), JsonMoment(monster.healedAt));
}

}  // namespace

std::string ReplyTexts::Items(std::span<const ItemAmount> items) {
    return Join(items, ";", [](const ItemAmount& item) { return fmt::format("{},{}", item.item, item.quantity); });
}

// Takes only the item numbers from the list and ignores its quantities; an item that was used up
// shows what is left.
std::string ReplyTexts::ItemTotals(const Player& player, std::span<const ItemAmount> items) {
    return Join(items, ";",
                [&](const ItemAmount& item) { return fmt::format("{},{}", item.item, player.Quantity(item.item)); });
}

std::string ReplyTexts::Currencies(const Gains& gains) {
    return fmt::format("{};{}", gains.coins, gains.diamonds);
}

// Has a 0 in front, unlike Currencies, so the two texts can't be swapped.
std::string ReplyTexts::CurrencyTotals(const Player& player) {
    return fmt::format("0;{};{}", player.account.coins, player.account.diamonds);
}

std::string ReplyTexts::Life(const Player& player) {
    const LifeTimer life = player.account.life.At(player.now);
    // What has grown towards the next life is split by 60: 754 is written as "12;34".
    const auto grown = life.Grown(player.now).count();
    return fmt::format("0;{};{};{}", life.lives, grown / 60, grown % 60);
}

// Separated by "@", unlike the other lists.
std::string ReplyTexts::Monsters(const Player& player, std::span<const Monster> monsters) {
    return Join(monsters, "@", [&](const Monster& monster) { return MonsterJson(player, monster); });
}

// The floor is the position in the list: types 3 and 1 become "0,3;1,1".
std::string ReplyTexts::Rooms(std::span<const int> types) {
    int floor = 0;
    return Join(types, ";", [&](int type) { return fmt::format("{},{}", floor++, type); });
}

std::string ReplyTexts::Places(std::span<const Placement> places) {
    return Join(places, ";", [](const Placement& place) {
        return fmt::format("{},{},{},{},{},{}", place.floor, place.base, place.bagIndex, place.kind,
                           Numbers::Text(place.x), Numbers::Text(place.y));
    });
}

}  // namespace Server
