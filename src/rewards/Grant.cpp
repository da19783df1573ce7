/*
 * Parses the fields of a reply into a Grant. Each method adds to what is already there, so several
 * fields can be gathered in one grant.
 */
#include "rewards/Grant.h"

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"

void Grant::AddCurrencies(std::string_view field) {
    const auto amounts = Split(field, ";");
    // A field with fewer than two parts, such as an empty one, changes nothing.
    if (amounts.size() < 2) return;
    coins += Numbers::Int(amounts[0]);
    diamonds += Numbers::Int(amounts[1]);
}

void Grant::AddItems(std::string_view field) {
    for (const auto& [number, quantity] : ReadAmounts(field)) {
        if (number == ItemNumbers::kCoins)
            coins += quantity;
        else if (number == ItemNumbers::kDiamonds)
            diamonds += quantity;
        else
            items.push_back({MissionRewardType::Item, number, quantity});
    }
}

void Grant::AddHeroes(std::string_view field) {
    const auto more = ReadAmounts(field);
    heroes.insert(heroes.end(), more.begin(), more.end());
}

void Grant::AddRewards(std::string_view field) {
    for (const auto entry : Split(field, ";")) {
        const auto values = Split(entry, ",");
        if (values.size() < 3) continue;
        // "1,7,3" becomes type Item with number 7 and quantity 3. Unlike in AddItems, coins and
        // diamonds stay ordinary entries here.
        items.push_back({static_cast<MissionRewardType>(Numbers::Int(values[0])), Numbers::Int(values[1]),
                         Numbers::Int(values[2])});
    }
}
