/*
 * Loads missions, mails, events and patrol yields from a table each. Missions and mails are first
 * built from their plain columns; a second step then works out the reward or gift, which may be
 * written in several forms. Monsters have to be known before, as a gift may name one. Events and
 * patrols are appended in the order of their rows.
 */
#include <fmt/format.h>

#include "platform/object/EnumNames.h"
#include "protocol/ItemNumbers.h"
#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

constexpr std::string_view kListSeparators = "&;,";
constexpr std::string_view kMailSeparators = "&;,";

template <class E>
E ReadName(const Table::Row& row, std::string_view column) {
    // The cell must hold a name that EnumNames knows for this enum; an empty cell is refused too.
    const auto found = EnumNames<E>::Find(row.Text(column));
    if (!found || row.Text(column).empty()) row.Refuse(column, "is unknown");
    return *found;
}

/// "13:20", or "crystal:2" for crystals of any colour.
void ReadReward(const Table::Row& row, const GameData& data, Mission& mission) {
    constexpr std::string_view kCrystal = "crystal:";
    const std::string& text = row.Text("Reward");
    // Must be caught before ReadAmounts, as crystals of any colour have no item number of their
    // own: "crystal:2" becomes item kAnyCrystal and quantity 2.
    if (text.starts_with(kCrystal)) {
        mission.item = Mission::kAnyCrystal;
        mission.quantity = NumberIn(row, "Reward", std::string_view(text).substr(kCrystal.size()));
        return;
    }
    const std::vector<ItemAmount> amounts = ReadAmounts(row, "Reward", data);
    if (amounts.size() > 1) row.Refuse("Reward", "is more than one thing");
    // Missions that give stars may do without a reward, and item and quantity then stay 0. The
    // stars must be set before this function is called.
    if (amounts.empty() && mission.stars == 0) row.Refuse("Reward", "is missing");
    if (!amounts.empty()) std::tie(mission.item, mission.quantity) = std::pair(amounts[0].item, amounts[0].quantity);
}

/// "98:500", "monster:9" or "pass:3" (days).
void ReadGift(const Table::Row& row, const GameData& data, Mail& mail) {
    using enum Mail::Gift;
    const std::string& text = row.Text("Gift");
    const std::size_t colon = text.find(':');
    const std::string_view kind = std::string_view(text).substr(0, colon);
    // An empty cell leaves the gift at None.
    if (text.empty()) return;
    if (kind == "pass" || kind == "monster") {
        // Skips the word and its colon: "pass:3" is read from position 5, "monster:9" from 8.
        const int number = NumberIn(row, "Gift", std::string_view(text).substr(kind.size() + 1));
        mail.gift = kind == "pass" ? PremiumPass : Monster;
        // A pass has no value and keeps its days as quantity; a monster has its kind as value and
        // comes alone. So "pass:3" gives 0 and 3, "monster:9" gives 9 and 1.
        mail.value = mail.gift == Monster ? number : 0;
        mail.quantity = mail.gift == Monster ? 1 : number;
        if (mail.gift == Monster && !data.Monster(number)) row.Refuse("Gift", "there is no such monster");
        return;
    }
    // Of several amounts just the first counts.
    const ItemAmount amount = ReadAmounts(row, "Gift", data).front();
    // Coins, diamonds and lives are written like items but become gifts of their own sort; the
    // value keeps the item number in all four cases.
    mail.gift = amount.item == ItemNumbers::kCoins      ? Coins
                : amount.item == ItemNumbers::kDiamonds ? Diamonds
                : amount.item == ItemNumbers::kLives    ? Life
                                                        : Item;
    mail.value = amount.item;
    mail.quantity = amount.quantity;
}

}  // namespace

void ReadMissions(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "missions.tsv")) {
        const int number = row.Whole("No", 1, 9999);
        Mission mission{.number = number,
                        .book = ReadName<MissionBook>(row, "Book"),
                        .day = row.Whole("Day", 0, 7),
                        .goal = ReadName<Goal>(row, "Goal"),
                        .count = row.Whole("Count", 1, 1'000'000),
                        .stars = row.Whole("Stars", 0, 10),
                        .place = row.Whole("Place", 0, 59),
                        .text = ReadText(row, "Text", kListSeparators)};
        ReadReward(row, data, mission);
        Add(data.missions, number, std::move(mission), row, "No");
    }
    for (const Table::Row& row : Table(folder / "mails.tsv")) {
        const int number = row.Whole("No", 1, 9999);
        Mail mail{.number = number,
                  .goal = ReadName<Goal>(row, "Goal"),
                  .count = row.Whole("Count", 1, 1'000'000),
                  .title = ReadText(row, "Title", kMailSeparators),
                  .text = ReadText(row, "Text", kMailSeparators)};
        ReadGift(row, data, mail);
        Add(data.mails, number, std::move(mail), row, "No");
    }
    for (const Table::Row& row : Table(folder / "events.tsv")) {
        const int firstDay = row.Whole("FirstDay", 1, 7);
        // Keeps an event within the seven days: one that starts on day 5 may last 1 to 3.
        data.events.push_back({row.Whole("No", 1, 999), row.Whole("Type", 1, 3), firstDay,
                               row.Whole("Days", 1, 8 - firstDay), row.Text("Banner"), row.Text("Marker")});
    }
    for (const Table::Row& row : Table(folder / "patrols.tsv")) {
        const auto perHour = [&row](std::string_view column) { return row.Decimal(column, 0, 1'000'000); };
        // Stages must rise from row to row: after stage 10 the next is 11 or later, while the
        // first row may start at 1.
        const int before = data.patrolYields.empty() ? 0 : data.patrolYields.back().stage;
        data.patrolYields.push_back({row.Whole("Stage", before + 1, 999), perHour("Coins"), perHour("Experience"),
                                     perHour("Diamonds"), perHour("Stones"), perHour("Crystals"), perHour("Heroes"),
                                     row.Whole("Rarity", 1, 5)});
    }
}

}  // namespace Server::Readers
