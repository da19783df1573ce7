/*
 * Stores framed answers in the database under account and id, and keeps only the newest few of
 * each account.
 */
#include "server/state/Answers.h"

#include "platform/store/Database.h"

namespace Server {

namespace {

/// More than a game has out at once.
constexpr int kKept = 16;
constexpr std::size_t kLongestId = 64;

}  // namespace

std::optional<std::string> Answers::Find(Database& database, std::int64_t account, std::string_view id) {
    if (id.empty()) return {};
    auto row = database.Query("SELECT answer FROM answers WHERE account = ? AND id = ?", account, id);
    if (!row.Next()) return {};
    return row.Text(0);
}

void Answers::Keep(Database& database, std::int64_t account, std::string_view id, std::string_view answer) {
    // Without a usable id nothing is stored, so a repeated request runs again.
    if (id.empty() || id.size() > kLongestId) return;
    // An account that has just been deleted keeps none.
    database.Change("INSERT INTO answers (account, id, answer) SELECT number, ?, ? FROM accounts WHERE number = ?", id,
                    answer, account);
    // Skipping 16 rows from the newest finds the 17th, which goes with all older ones. With 16 or
    // fewer the subquery is NULL and nothing is deleted.
    database.Change(
        "DELETE FROM answers WHERE account = ? AND number <="
        " (SELECT number FROM answers WHERE account = ? ORDER BY number DESC LIMIT 1 OFFSET ?)",
        account, account, kKept);
}

}  // namespace Server
