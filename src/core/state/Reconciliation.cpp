/*
 * Takes over the server's totals after a reply and logs where they differ from the local value
 * plus the change. Text fields are first split into entries or currency pairs, then each change is
 * matched to its total, compared and, except for heroes, stored. The comparison has to come before
 * the store, since it needs the old local value. Number format errors are caught around each whole
 * reconciliation.
 */
#include "core/state/Reconciliation.h"

#include <functional>
#include <optional>
#include <vector>

#include "core/state/Currencies.h"
#include "core/state/Heroes.h"
#include "core/state/Items.h"
#include "core/state/UnlockAnimations.h"
#include "core/state/Values.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "protocol/RewardCode.h"

namespace DataStorageHandler {

namespace {

constexpr std::string_view kItemFault = "client端道具數量與伺服器不符";
constexpr std::size_t kPlainEntry = 2;   // number,quantity
constexpr std::size_t kRewardEntry = 3;  // kind,number,quantity

// Plain entries carry no kind and count as items, so both entry forms can go through the same
// matching.
struct Entry {
    int kind = RewardCode::kItem;
    int number = 0;
    int quantity = 0;
};

/// Coins and diamonds among rewards: their totals come in a field of their own.
bool IsCurrency(const Entry& entry) {
    // The kind is checked too, because a star entry may bear the same number as coins or diamonds.
    return entry.kind == RewardCode::kItem &&
           (entry.number == ItemNumbers::kCoins || entry.number == ItemNumbers::kDiamonds);
}

/// Lives and whole monsters don't stay among the items.
bool StaysItem(const Entry& entry) {
    // This only decides whether a difference is logged. The total is stored in either case.
    return entry.number != ItemNumbers::kLives && ItemNumbers::WholeMonster(entry.number, entry.quantity) == 0;
}

/// Entries that are too short don't count.
std::vector<Entry> ReadEntries(std::string_view field, std::size_t size) {
    std::vector<Entry> entries;
    for (const auto part : Split(field, ";")) {
        const auto values = Split(part, ",");
        // Skips an empty part, such as the one after a closing ";", before its values are
        // accessed.
        if (values.size() < size) continue;
        const int kind = size == kRewardEntry ? Numbers::Int(values[0]) : RewardCode::kItem;
        // Number and quantity are counted from the end of the expected size, which serves both
        // forms: places 0 and 1 of "7,30", places 1 and 2 of "1,7,30". Values beyond that size are
        // ignored.
        entries.push_back({kind, Numbers::Int(values[size - 2]), Numbers::Int(values[size - 1])});
    }
    return entries;
}

// The sum is made in 64 bits so that a large balance plus a gain can't overflow. With 10 before, a
// change of 5 and a total of 14, the log shows 15 and 14.
void LogDifference(std::string_view fault, int number, std::int64_t before, std::int64_t change, int total) {
    if (before + change != total) {
        Log::Warning("{} ({}) client端認為有: {} server端認為有: {}", fault, number, before + change, total);
    }
}

/// One fault ends the whole reconciliation, and nothing of it is stored.
void LogFaults(std::string_view name, const std::function<void()>& reconcile) {
    try {
        reconcile();
    } catch (const Numbers::FormatError& error) {
        Log::Error("{} : {}", name, error.what());
    }
}

struct Currencies {
    int coins, diamonds;
};

// The pair starts at place first: 0 in changes, 1 in totals, where "x;100;5" gives 100 coins and 5
// diamonds. A field that is too short gives nothing, and the caller then leaves the currencies
// alone.
std::optional<Currencies> ReadCurrencies(std::string_view field, std::size_t first) {
    const auto values = Split(field, ";");
    if (values.size() < first + 2) return {};
    return Currencies{Numbers::Int(values[first]), Numbers::Int(values[first + 1])};
}

/// The last total of the same kind and number; one of another kind if there is no better.
const Entry* FindTotal(const std::vector<Entry>& totals, const Entry& change) {
    const Entry* found = nullptr;
    for (const auto& total : totals) {
        if (total.number != change.number) continue;
        // For a change of kind 1, totals of the kinds 2, 1, 2 with its number give the middle one:
        // the first is a stopgap, the second replaces it, and the third can't displace a match.
        // The pointer is good only while the list of totals lives.
        if (total.kind == change.kind || !found || found->kind != change.kind) found = &total;
    }
    return found;
}

void SetCurrencyTotals(std::string_view changes, std::string_view totals, std::int64_t sign, Counters counters) {
    LogFaults("ServerDataCheck_SetCurrency", [&] {
        const auto change = ReadCurrencies(changes, 0);
        const auto total = ReadCurrencies(totals, 1);
        // Both fields must be complete before anything is compared or stored.
        if (!change || !total) return;
        LogDifference("client端金幣數量與伺服器不符", 0, GetCurrencyCoin(), sign * change->coins, total->coins);
        LogDifference("client端鑽石數量與伺服器不符", 0, GetCurrencyDiamond(), sign * change->diamonds,
                      total->diamonds);
        SetCurrencies(total->coins, total->diamonds, counters);
    });
}

void SetQuantities(std::string_view changes, std::string_view totals, bool plus, std::size_t entrySize) {
    LogFaults("ServerDataCheck_SetItemQuantity", [&] {
        const Store::Transaction together(Store::Player());
        // Both fields are read before the first write, so a number that can't be parsed stops the
        // work while the store is still untouched.
        const auto changed = ReadEntries(changes, entrySize);
        const auto known = ReadEntries(totals, entrySize);
        // Items are changed in this copy and written back once after the loop. Stars are stored
        // directly, within the same transaction.
        auto items = GetItemDictionary();
        for (const auto& change : changed) {
            const auto* total = FindTotal(known, change);
            // A change without a total is left out, and so is a total without a change. Currencies
            // are left to their own reconciliation.
            if (!total || IsCurrency(change)) continue;
            if (change.kind == RewardCode::kItem) {
                // An item that the player didn't have is created here with quantity 0, which then
                // serves as the old value.
                int& quantity = items[change.number];
                if (StaysItem(change))
                    LogDifference(kItemFault, change.number, quantity,
                                  plus ? change.quantity : -std::int64_t{change.quantity}, total->quantity);
                // Something that the player can do from now on.
                if (entrySize == kPlainEntry && quantity <= 0 && total->quantity > 0) IntroduceFeature(change.number);
                // Must follow the comparison and the check for a new feature, as both look at the
                // old quantity through this reference.
                quantity = total->quantity;
            } else if (change.kind == RewardCode::kStar) {
                LogDifference(kItemFault, change.number, GetMissionRewardStar(change.number), change.quantity,
                              total->quantity);
                SetMissionRewardStar(change.number, total->quantity);
            }
        }
        SetItemDictionary(items);
    });
}

}  // namespace

void ServerDataCheck_SetCurrency(std::string_view changes, std::string_view totals, bool plus) {
    SetCurrencyTotals(changes, totals, plus ? 1 : -1, Counters::Jump);
}

void ServerDataCheck_SetCurrency_Treasure(std::string_view changes, std::string_view totals) {
    SetCurrencyTotals(changes, totals, 1, Counters::Count);
}

void ServerDataCheck_SetExp(std::string_view gain, std::string_view total) {
    // An empty field means there is nothing to compare and isn't logged as a format error.
    if (gain.empty() || total.empty()) return;
    LogFaults("ServerDataCheck_SetExp", [&] {
        LogDifference("client端總經驗值與伺服器不符", 0, GetDruvanExp(), Numbers::Int(gain), Numbers::Int(total));
        SetDruvanExp(Numbers::Int(total));
    });
}

void ServerDataCheck_SetItemQuantity(std::string_view changes, std::string_view totals, bool plus) {
    SetQuantities(changes, totals, plus, kPlainEntry);
}

void ServerDataCheck_SetRewardItemQuantity(std::string_view changes, std::string_view totals, bool plus) {
    SetQuantities(changes, totals, plus, kRewardEntry);
}

// The local quantity plus the change is held against the total, and entries without a total are
// passed over.
void ServerDataCheck_SetHero(std::string_view changes, std::string_view totals) {
    LogFaults("ServerDataCheck_SetHero", [&] {
        const auto known = ReadEntries(totals, kPlainEntry);
        for (const auto& change : ReadEntries(changes, kPlainEntry)) {
            if (const auto* total = FindTotal(known, change)) {
                LogDifference("client端勇者數量與伺服器不符", change.number, GetEnemyQuantity(change.number),
                              change.quantity, total->quantity);
            }
        }
    });
}

}  // namespace DataStorageHandler
