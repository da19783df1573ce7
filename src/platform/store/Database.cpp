/*
 * Wraps one SQLite connection. Query and Change fetch a statement from the cache in Prepared, bind
 * the values by place from 1 on, and step it through Rows, whose destructor makes the statement
 * free for its next use. Errors of opening, preparing and stepping go through Fail, which sorts
 * them into the exception types that callers react to. The connection is opened without SQLite's
 * own mutex, so two threads must not use one Database at the same time.
 */
#include "platform/store/Database.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <stdexcept>

namespace {

constexpr int kBusyMilliseconds = 5000;

// The mask reduces an extended result code to its basic one: SQLITE_IOERR_WRITE is 778, and 778 &
// 0xff is 10, SQLITE_IOERR. Without it the comparisons below would miss the extended kinds.
[[noreturn]] void Fail(sqlite3* connection, std::string_view what) {
    const int code = sqlite3_errcode(connection) & 0xff;
    const char* file = sqlite3_db_filename(connection, "main");
    // The text of sqlite3_errmsg belongs to the connection, so it is copied before the throw lets
    // the constructor close that connection.
    const std::string message =
        fmt::format("{}: {} ({})", file && *file ? file : "database", sqlite3_errmsg(connection), what);
    // Kept apart from a refusing disk, because SpareCopy::OpenOrReplace sets a Damaged file aside;
    // a full disk must not cost a sound file its place.
    if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB) throw Database::Damaged(message);
    constexpr std::array kRefusedByTheDisk = {SQLITE_FULL, SQLITE_IOERR, SQLITE_READONLY, SQLITE_CANTOPEN, SQLITE_PERM};
    if (std::ranges::find(kRefusedByTheDisk, code) != kRefusedByTheDisk.end()) throw Database::Unwritable(message);
    throw std::runtime_error(message);
}

}  // namespace

Database::Database(const std::filesystem::path& file, Outlives outlives) {
    if (!file.empty()) MakeForOwnerOnly(file);
    const std::string name = file.empty() ? ":memory:" : file.string();
    const int flags = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX;
    try {
        if (sqlite3_open_v2(name.c_str(), &connection, flags, nullptr) != SQLITE_OK) Fail(connection, name);
        // Comes before the first statement, since switching to WAL may already have to wait for
        // another connection's lock.
        sqlite3_busy_timeout(connection, kBusyMilliseconds);
        Run("PRAGMA journal_mode = WAL; PRAGMA foreign_keys = ON;");
        // In WAL mode FULL syncs the log at every commit. NORMAL leaves that to the checkpoints: a
        // power cut may take the last commits but leaves the file consistent.
        Run(outlives == Outlives::PowerCut ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL");
    } catch (...) {
        // The destructor doesn't run when a constructor throws, and SQLite usually hands out a
        // connection even when opening fails.
        sqlite3_close(connection);
        throw;
    }
}

void Database::MakeForOwnerOnly(const std::filesystem::path& file) {
    // Only a new one: closing a file that SQLite has open takes away its locks, and other programs think it unused.
    if (::access(file.c_str(), F_OK) == 0) return;
    // The mode counts only when the file is created. A failure isn't reported here; SQLite meets
    // it when it opens the file itself.
    const int descriptor = ::open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (descriptor >= 0) ::close(descriptor);
}

Database::~Database() {
    // Statements go first: sqlite3_close refuses to close a connection that still has some.
    for (const auto& [sql, statement] : statements) sqlite3_finalize(statement);
    sqlite3_close(connection);
}

void Database::CheckWhole() {
    // The 1 ends the check at the first fault; a sound file gives the single row "ok".
    Rows check = Query("PRAGMA quick_check(1)");
    if (!check.Next() || check.Text(0) != "ok") throw Damaged("database: " + check.Text(0));
}

void Database::Run(const std::string& script) {
    if (sqlite3_exec(connection, script.c_str(), nullptr, nullptr, nullptr) != SQLITE_OK)
        Fail(connection, "in a script");
}

std::int64_t Database::LastRow() const {
    return sqlite3_last_insert_rowid(connection);
}

std::int64_t Database::AllChanges() const {
    return sqlite3_total_changes(connection);
}

int Database::ChangedRows() const {
    // Counts for the last INSERT, UPDATE or DELETE. Other statements, such as BEGIN, leave the
    // earlier number standing.
    return sqlite3_changes(connection);
}

sqlite3_stmt* Database::Prepared(std::string_view sql) {
    if (const auto found = statements.find(sql); found != statements.end()) {
        // Binding and stepping it again would disturb the Rows that still reads from it.
        if (sqlite3_stmt_busy(found->second))
            throw std::logic_error(fmt::format("{}: its last rows are still read", sql));
        return found->second;
    }
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v3(connection, sql.data(), static_cast<int>(sql.size()), SQLITE_PREPARE_PERSISTENT, &statement,
                           nullptr) != SQLITE_OK) {
        Fail(connection, sql);
    }
    // The key is a view into the statement's own copy of the SQL, which lives until
    // sqlite3_finalize. The caller's text may be gone long before.
    return statements.emplace(sqlite3_sql(statement), statement).first->second;
}

void Database::BindNumber(sqlite3_stmt* statement, int place, std::int64_t value) {
    sqlite3_bind_int64(statement, place, value);
}

void Database::Bind(sqlite3_stmt* statement, int place, double value) {
    sqlite3_bind_double(statement, place, value);
}

void Database::Bind(sqlite3_stmt* statement, int place, std::string_view value) {
    // A null pointer would bind NULL instead of an empty text, and an empty view may hold one.
    // SQLITE_TRANSIENT makes SQLite copy the bytes, so the caller's text needn't last until the
    // step.
    sqlite3_bind_text(statement, place, value.empty() ? "" : value.data(), static_cast<int>(value.size()),
                      SQLITE_TRANSIENT);
}

Database::Rows::~Rows() {
    // Also ends the read that an unfinished statement holds open.
    sqlite3_reset(statement);
}

bool Database::Rows::Next() {
    const int result = sqlite3_step(statement);
    // Callers stop at the first false: one more step would run the statement from its beginning
    // again.
    if (result == SQLITE_ROW) return true;
    if (result != SQLITE_DONE) Fail(sqlite3_db_handle(statement), sqlite3_sql(statement));
    return false;
}

std::int64_t Database::Rows::Number(int column) const {
    return sqlite3_column_int64(statement, column);
}

double Database::Rows::Real(int column) const {
    return sqlite3_column_double(statement, column);
}

bool Database::Rows::IsNumber(int column) const {
    return sqlite3_column_type(statement, column) == SQLITE_INTEGER;
}

bool Database::Rows::IsReal(int column) const {
    return sqlite3_column_type(statement, column) == SQLITE_FLOAT;
}

std::string Database::Rows::Text(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
    // The length is asked after the text, because the conversion to text can change it.
    return text ? std::string(text, static_cast<std::size_t>(sqlite3_column_bytes(statement, column))) : std::string();
}

Database::Transaction::~Transaction() {
    if (!isOpen) return;
    try {
        database.Change("ROLLBACK");
    } catch (const std::exception&) {
        // SQLite has already rolled back what failed.
    }
}

void Database::Transaction::Commit() {
    database.Change("COMMIT");
    // Reached only when COMMIT succeeded; if it throws, the destructor still rolls back.
    isOpen = false;
}
