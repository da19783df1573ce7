/*
 * Loads, stores and identifies accounts. An account's number is its row in the database, and its
 * user ID is derived from that number, never stored. The credential is a digest of the account
 * check, which Protocol::AccountCheck makes from the identity and the user ID; a request's check
 * is hashed and compared with it. Functions that take an Account by reference change only the copy
 * in memory, so SaveAccount must follow.
 */
#include "server/state/Account.h"

#include <fmt/format.h>

#include <charconv>

#include "platform/store/Database.h"
#include "protocol/AccountCheck.h"
#include "protocol/EncryptionHandler.h"

namespace Server {

namespace {

constexpr std::int64_t kHighestNumber = 1'000'000'000;

// The count is in DateTime's own unit; FindAccount reads it back as milliseconds, so the two must
// agree.
std::int64_t Milliseconds(DateTime moment) {
    return moment.time_since_epoch().count();
}

}  // namespace

// Account 1 becomes 999,999,999, which is `3b9ac9ff`.
std::string UserId(std::int64_t accountNumber) {
    return fmt::format("{:x}", kHighestNumber - accountNumber);
}

std::optional<std::int64_t> AccountNumber(std::string_view userId) {
    std::int64_t counted = 0;
    const char* const end = userId.data() + userId.size();
    const auto [last, error] = std::from_chars(userId.data(), end, counted, 16);
    // The upper bound itself is excluded because it would give number 0, which stands for no
    // account.
    if (error != std::errc() || last != end || counted < 0 || counted >= kHighestNumber) return std::nullopt;
    const std::int64_t number = kHighestNumber - counted;
    // Converting back admits one spelling for each account: `3B9AC9FF` parses to account 1 as
    // well, but isn't what UserId writes.
    return UserId(number) == userId ? std::optional(number) : std::nullopt;
}

// The row has to exist first, because the credential depends on the number that the database
// assigns. The new credential is only in the returned account; until the caller saves it, the row
// holds an empty one, which IsCheckOf matches with nothing.
Account CreateAccount(Database& database, const std::string& uuid, DateTime now) {
    database.Change("INSERT INTO accounts (credential, lives, growing_since) VALUES ('', 0, ?)", Milliseconds(now));
    Account account = *FindAccount(database, database.LastRow());
    SetIdentity(account, uuid);
    return account;
}

void SetIdentity(Account& account, const std::string& uuid) {
    account.credential = EncryptionHandler::CalculateSHA256(Protocol::AccountCheck(uuid, UserId(account.number)));
}

// Call it before SetIdentity, which overwrites the old credential that has to be noted here.
void NoteMove(Database& database, const Account& account) {
    database.Change("INSERT INTO moved (credential, account) VALUES (?, ?)", account.credential, account.number);
}

// The table holds digests, so the check is hashed before the search.
bool HasMoved(Database& database, std::string_view check) {
    return database.Query("SELECT 1 FROM moved WHERE credential = ?", EncryptionHandler::CalculateSHA256(check)).Next();
}

std::int64_t NewestAccount(Database& database) {
    auto row = database.Query("SELECT max(number) FROM accounts");
    return row.Next() ? row.Number(0) : 0;
}

std::optional<Account> FindAccount(Database& database, std::int64_t number) {
    auto row = database.Query(
        "SELECT credential, name, coins, diamonds, lives, growing_since, level, experience, costume, equipped,"
        " pass_until, login_days, last_login_day, paid_rooms, has_team, backup FROM accounts WHERE number = ?",
        number);
    if (!row.Next()) return std::nullopt;
    // The places follow the order of the columns in the query. A new field needs its column here
    // and in SaveAccount, or it is lost between requests.
    return Account{.number = number,
                   .credential = row.Text(0),
                   .name = row.Text(1),
                   .coins = row.Int(2),
                   .diamonds = row.Int(3),
                   .life = {row.Int(4), DateTime(std::chrono::milliseconds(row.Number(5)))},
                   .level = row.Int(6),
                   .experience = row.Int(7),
                   .costume = row.Int(8),
                   .equippedTreasures = row.Text(9),
                   .passUntil = row.Text(10),
                   .loginDays = row.Int(11),
                   .lastLoginDay = row.Int(12),
                   .paidRooms = row.Int(13),
                   .hasTeam = row.Int(14) != 0,
                   .backup = row.Text(15)};
}

// Writes the whole row, so an account read earlier would overwrite newer values; Requests::Run
// reads and saves within one turn. If the row has been deleted, the update matches nothing and
// doesn't bring it back.
void SaveAccount(Database& database, const Account& account) {
    database.Change(
        "UPDATE accounts SET credential = ?, name = ?, coins = ?, diamonds = ?, lives = ?, growing_since = ?,"
        " level = ?, experience = ?, costume = ?, equipped = ?, pass_until = ?, login_days = ?, last_login_day = ?,"
        " paid_rooms = ?, has_team = ?, backup = ? WHERE number = ?",
        account.credential, account.name, account.coins, account.diamonds, account.life.lives,
        Milliseconds(account.life.growingSince), account.level, account.experience, account.costume,
        account.equippedTreasures, account.passUntil, account.loginDays, account.lastLoginDay, account.paidRooms,
        account.hasTeam, account.backup, account.number);
}

void DeleteAccount(Database& database, std::int64_t number) {
    database.Change("DELETE FROM accounts WHERE number = ?", number);
}

bool IsCheckOf(const Account& account, std::string_view check) {
    return !account.credential.empty() && EncryptionHandler::CalculateSHA256(check) == account.credential;
}

}  // namespace Server
