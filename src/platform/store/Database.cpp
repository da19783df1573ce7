#include "platform/store/Database.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <unistd.h>

#include "platform/Log.h"

namespace fs = std::filesystem;

namespace {

constexpr int kBusyMilliseconds = 2000;

fs::path WithEnding(const fs::path& file, std::string_view ending) {
    auto longer = file;
    longer += ending;
    return longer;
}

fs::path CopyOf(const fs::path& file) {
    return WithEnding(file, ".copy");
}

/// SQLite gives its side files the rights of the file that it finds.
void CreateForOwnerOnly(const fs::path& file) {
    const int descriptor = ::open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (descriptor >= 0) ::close(descriptor);
}

}  // namespace

class Store::Database::Statement {
public:
    Statement(Database& newDatabase, const char* sql) : database(newDatabase) {
        if (sqlite3_prepare_v2(database.connection, sql, -1, &statement, nullptr) != SQLITE_OK) database.Fail();
    }
    ~Statement() { sqlite3_finalize(statement); }
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    void Bind(int place, std::string_view text) {
        sqlite3_bind_text(statement, place, text.data(), static_cast<int>(text.size()), SQLITE_STATIC);
    }
    void Bind(int place, std::int32_t number) { sqlite3_bind_int(statement, place, number); }
    void Bind(int place, float number) { sqlite3_bind_double(statement, place, static_cast<double>(number)); }

    /// True while there are rows.
    bool Step() {
        const int result = sqlite3_step(statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE) database.Fail();
        return result == SQLITE_ROW;
    }
    void Run() {
        Step();
        sqlite3_reset(statement);
    }

    std::string Text(int column) const {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
        return {text, static_cast<std::size_t>(sqlite3_column_bytes(statement, column))};
    }
    Value ValueAt(int column) const {
        switch (sqlite3_column_type(statement, column)) {
            case SQLITE_INTEGER:
                return sqlite3_column_int(statement, column);
            case SQLITE_FLOAT:
                return static_cast<float>(sqlite3_column_double(statement, column));
            default:
                return Text(column);
        }
    }

private:
    Database& database;
    sqlite3_stmt* statement = nullptr;
};

Store::Database::Database(fs::path newFile) : file(std::move(newFile)) {
    CreateForOwnerOnly(file);
    try {
        if (sqlite3_open(file.c_str(), &connection) != SQLITE_OK) Fail();
        sqlite3_busy_timeout(connection, kBusyMilliseconds);
        Execute("PRAGMA journal_mode = WAL");
        Execute("PRAGMA synchronous = NORMAL");
        Execute("CREATE TABLE IF NOT EXISTS stored (key TEXT PRIMARY KEY, value) WITHOUT ROWID");
        Statement check(*this, "PRAGMA quick_check(1)");
        if (!check.Step() || check.Text(0) != "ok") throw Damaged(check.Text(0));
    } catch (...) {
        sqlite3_close(connection);
        throw;
    }
}

Store::Database::~Database() {
    sqlite3_close(connection);
}

void Store::Database::ReadAll(const std::function<void(std::string, Value)>& receive) {
    Statement rows(*this, "SELECT key, value FROM stored");
    while (rows.Step()) receive(rows.Text(0), rows.ValueAt(1));
}

void Store::Database::Write(const std::vector<std::string>& keys,
                            const std::function<const Value*(const std::string&)>& find) {
    Execute("BEGIN IMMEDIATE");
    try {
        Statement insert(*this, "INSERT OR REPLACE INTO stored VALUES (?, ?)");
        Statement remove(*this, "DELETE FROM stored WHERE key = ?");
        for (const auto& key : keys) {
            const Value* value = find(key);
            Statement& change = value ? insert : remove;
            change.Bind(1, key);
            if (value) std::visit([&](const auto& content) { change.Bind(2, content); }, *value);
            change.Run();
        }
        Execute("COMMIT");
    } catch (...) {
        sqlite3_exec(connection, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

void Store::Database::KeepCopy() {
    const std::string unfinished = WithEnding(file, ".new-copy");
    fs::remove(unfinished);
    CreateForOwnerOnly(unfinished);
    Statement copy(*this, "VACUUM INTO ?");
    copy.Bind(1, unfinished);
    copy.Run();
    fs::rename(unfinished, CopyOf(file));
}

void Store::Database::RemoveCopy() {
    fs::remove(CopyOf(file));
}

void Store::Database::SetAside(const fs::path& file) {
    fs::path kept;
    for (int number = 1; kept.empty() || fs::exists(kept); ++number) {
        kept = WithEnding(file, fmt::format(".damaged-{}", number));
    }
    for (const auto ending : {"", "-wal", "-shm"}) {
        if (fs::exists(WithEnding(file, ending))) fs::rename(WithEnding(file, ending), WithEnding(kept, ending));
    }
    const bool hasCopy = fs::exists(CopyOf(file));
    if (hasCopy) fs::rename(CopyOf(file), file);
    Log::Error("{} is damaged and was kept as {}. {}", file.string(), kept.filename().string(),
               hasCopy ? "Its last copy took its place." : "A new one was begun.");
}

void Store::Database::Execute(const char* sql) {
    if (sqlite3_exec(connection, sql, nullptr, nullptr, nullptr) != SQLITE_OK) Fail();
}

void Store::Database::Fail() {
    const int code = sqlite3_errcode(connection) & 0xff;
    const std::string message = fmt::format("{}: {}", file.string(), sqlite3_errmsg(connection));
    if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB) throw Damaged(message);
    throw std::runtime_error(message);
}
