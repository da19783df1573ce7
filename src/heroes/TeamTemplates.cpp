/*
 * Suggests teams of three rows from the heroes at hand. The helpers sort heroes by style and
 * rarity, cut the lists into rows of hero numbers, and write 0 for an empty place. OfStyles fills
 * the rows by fixed styles, AgainstStage answers the monsters and the boss of a stage, and
 * OfTheBest goes by rarity with angels in front. The flag areHeroesMissing tells the caller that
 * the heroes did not suffice.
 */
#include "heroes/TeamTemplates.h"

#include <algorithm>

#include "core/records/BaseData.h"
#include "protocol/Growth.h"

using enum CharacterType;

namespace TeamTemplates {

namespace {

using Order = std::vector<CharacterType>;

// One pass for each rarity keeps heroes of equal rarity in their given order. Whoever has a rarity
// outside 1 to kHighestRarity is left out.
void AppendRarestFirst(Heroes& list, const Heroes& more) {
    for (int rarity = Protocol::kHighestRarity; rarity > 0; --rarity)
        std::ranges::copy_if(more, std::back_inserter(list),
                             [rarity](const auto& hero) { return hero->Rarity == rarity; });
}

Heroes OfStyle(const Heroes& heroes, CharacterType style) {
    Heroes found;
    std::ranges::copy_if(heroes, std::back_inserter(found),
                         [&](const auto& hero) { return hero->CharacterType == style; });
    return found;
}

/// Style by style; without an order the rarest of all styles come first.
Heroes InOrder(const Heroes& heroes, const Order& order) {
    Heroes list;
    if (order.empty()) AppendRarestFirst(list, heroes);
    for (const CharacterType style : order) AppendRarestFirst(list, OfStyle(heroes, style));
    return list;
}

std::vector<int> Numbers(const Heroes& heroes, std::size_t from, std::size_t count) {
    std::vector<int> numbers;
    // From a list of seven, starting at 5, come the last two numbers and then three zeros.
    for (std::size_t i = from; i < from + count; ++i) numbers.push_back(i < heroes.size() ? heroes[i]->No : 0);
    return numbers;
}

/// What the first five of a list leave to the next row: the rest of the list, or whoever was not on it.
Heroes Remainder(const Heroes& list, const Heroes& pool) {
    // Seven on the list leave two. Exactly five leave nobody, even if the pool holds others; three
    // leave everyone in the pool who isn't on the list.
    if (list.size() >= kRowLength) return {list.begin() + kRowLength, list.end()};
    Heroes others;
    std::ranges::copy_if(pool, std::back_inserter(others),
                         [&](const auto& hero) { return std::ranges::find(list, hero) == list.end(); });
    return others;
}

/// Fills a row with the first five and returns what they leave.
Heroes FillRow(Choice& choice, std::size_t row, const Heroes& list, const Heroes& pool) {
    choice.rows[row] = Numbers(list, 0, kRowLength);
    // Only a row without a single hero counts as missing, one with gaps doesn't. The flag stays
    // set whatever later rows find.
    choice.areHeroesMissing |= list.empty();
    return Remainder(list, pool);
}

/// Speed beats melee, ranged beats speed and melee beats ranged.
CharacterType Beating(CharacterType style) {
    // Any style but MELEE and SPEED gets MELEE, so callers ask HasOrder first.
    return style == MELEE ? SPEED : style == SPEED ? RANGED : MELEE;
}

bool HasOrder(CharacterType style) {
    return style == MELEE || style == SPEED || style == RANGED;
}

/// The style that stands for all small monsters.
CharacterType KeyStyle(std::span<const CharacterType> monsters) {
    const auto has = [&](CharacterType style) { return std::ranges::find(monsters, style) != monsters.end(); };
    const bool melee = has(MELEE), speed = has(SPEED), ranged = has(RANGED), demon = has(DEMON);
    // Demons alone have no order of styles, which later leads to the rarest heroes of all styles.
    if (demon) return melee || speed || ranged ? MELEE : DEMON;
    // Melee with ranged gives RANGED, speed with ranged SPEED, melee with speed MELEE, and all
    // three together MELEE.
    if (ranged && !speed) return RANGED;
    if (speed && !melee) return SPEED;
    return MELEE;
}

Order AgainstSmallMonsters(CharacterType style) {
    if (!HasOrder(style)) return {};
    const CharacterType beating = Beating(style);
    // Against MELEE this gives SPEED, MELEE, RANGED, ANGEL.
    return {beating, style, Beating(beating), ANGEL};
}

Order AgainstBoss(CharacterType style) {
    if (!HasOrder(style)) return {};
    const CharacterType beating = Beating(style);
    // Angels lead against a boss: for RANGED the order is ANGEL, MELEE, RANGED, SPEED.
    return {ANGEL, beating, style, Beating(beating)};
}

}  // namespace

Choice OfStyles(TemplateState style, const Heroes& heroes) {
    struct Row {
        CharacterType style;
        bool takesRemainder;
    };
    using Rows = std::array<Row, 3>;
    const auto fill = [&](const Rows& rows) {
        Choice choice;
        Heroes remainder;
        for (std::size_t i = 0; i < rows.size(); ++i) {
            // A row that takes the remainder gets what the row above left, so no hero is named
            // twice; the others start from all heroes.
            const Heroes pool = rows[i].takesRemainder ? remainder : heroes;
            remainder = FillRow(choice, i, InOrder(pool, {rows[i].style}), pool);
        }
        return choice;
    };
    switch (style) {
        case TemplateState::EachTemplate:
            return fill({{{MELEE, false}, {SPEED, false}, {RANGED, false}}});
        case TemplateState::MeleeRangedTemplate:
            // With seven melee heroes the second row holds two and three zeros. With only three,
            // the remainder has no melee hero, so the second row is all zeros and the flag is set.
            return fill({{{MELEE, false}, {MELEE, true}, {RANGED, false}}});
        case TemplateState::SpeedTemplate:
            return fill({{{SPEED, false}, {SPEED, true}, {SPEED, true}}});
        default:
            return {};
    }
}

Choice AgainstStage(std::span<const CharacterType> smallMonsters, CharacterType boss, const Heroes& heroes) {
    Choice choice;
    // A stage without small monsters is judged by its boss alone.
    const CharacterType key = smallMonsters.empty() ? KeyStyle({&boss, 1}) : KeyStyle(smallMonsters);
    const Heroes left = FillRow(choice, 0, InOrder(heroes, AgainstSmallMonsters(key)), heroes);
    // The boss order sees only those the first row left. The second and third rows are cut from
    // this one list, so a third row of zeros alone doesn't set the flag.
    const Heroes list = InOrder(left, AgainstBoss(boss));
    choice.rows[1] = Numbers(list, 0, kRowLength);
    choice.rows[2] = Numbers(list, kRowLength, kRowLength);
    choice.areHeroesMissing |= list.empty();
    return choice;
}

Choice OfTheBest(const Heroes& heroes) {
    Heroes list, others;
    std::ranges::copy_if(heroes, std::back_inserter(others),
                         [](const auto& hero) { return hero->CharacterType != ANGEL; });
    // Angels go first whatever their rarity, so even the commonest stands before the rarest of the
    // others.
    AppendRarestFirst(list, OfStyle(heroes, ANGEL));
    AppendRarestFirst(list, others);
    Choice choice;
    // All or nothing: with too few heroes to fill every row no row is written, and only the flag
    // is set.
    choice.areHeroesMissing = list.size() < choice.rows.size() * kRowLength;
    if (!choice.areHeroesMissing)
        for (std::size_t i = 0; i < choice.rows.size(); ++i) choice.rows[i] = Numbers(list, i * kRowLength, kRowLength);
    return choice;
}

}  // namespace TeamTemplates
