#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "server/state/LifeTimer.h"

class Database;

namespace Server {

/// What an account has one of. Read before a request, written after it when it changed.
struct Account {
    std::int64_t number = 0;
    /// The digest of the check that the account's requests must carry; the identity itself is never kept.
    std::string credential;
    std::string name;
    int coins = 0, diamonds = 0;
    LifeTimer life;
    int level = 1, experience = 0;
    int costume = 400;
    std::string equippedTreasures;
    std::string passUntil;
    int loginDays = 0;
    int lastLoginDay = 0;
    /// Room types that are paid and not yet taken.
    int paidRooms = 0;
    /// The player has chosen the team that a new ruler gets.
    bool hasTeam = false;
    /// The salted digest of the password under which the account can be moved to another device.
    std::string backup;

    bool operator==(const Account&) const = default;
};

/// User ids are the account numbers counted down from a thousand million, in hexadecimal digits.
std::string UserId(std::int64_t accountNumber);
std::optional<std::int64_t> AccountNumber(std::string_view userId);

/// Makes an account whose requests carry the check of this identity.
Account CreateAccount(Database& database, const std::string& uuid, DateTime now);
/// Gives the account a new identity; from then on the old one is worth nothing.
void SetIdentity(Account& account, const std::string& uuid);

/// Before the account moves to another device, so that the old one can be told why it is shut out.
void NoteMove(Database& database, const Account& account);
/// Whether an account had this check until it moved to another device.
bool HasMoved(Database& database, std::string_view check);

/// Its number; 0 without any.
std::int64_t NewestAccount(Database& database);
std::optional<Account> FindAccount(Database& database, std::int64_t number);
void SaveAccount(Database& database, const Account& account);
/// With everything that belongs to it.
void DeleteAccount(Database& database, std::int64_t number);

/// The account's requests carry this check.
bool IsCheckOf(const Account& account, std::string_view check);

}  // namespace Server
