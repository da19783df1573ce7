#pragma once

#include <concepts>
#include <cstdint>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>

struct sqlite3;
struct sqlite3_stmt;

/// One SQLite file. Statements are prepared once and kept; values are always bound, never written into the statement.
class Database {
public:
    /// The file is there but doesn't hold what was written.
    struct Damaged : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    /// The disk is full or broken, or the folder can't be written.
    struct Unwritable : std::runtime_error {
        using std::runtime_error::runtime_error;
    };
    /// What a finished transaction outlives. A power cut costs the wait for the disk, each time.
    enum class Outlives { KilledProgram, PowerCut };

    /// Opens the file, or makes it so that only its owner can read it. No name: a database in memory.
    /// Throws std::runtime_error when it can't be used.
    explicit Database(const std::filesystem::path& file, Outlives outlives = Outlives::KilledProgram);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    /// Throws Damaged when the file doesn't hold together.
    void CheckWhole();

    /// An empty file that only its owner can read. SQLite gives its side files the same rights.
    static void MakeForOwnerOnly(const std::filesystem::path& file);

    /// The rows of a running statement: `while (rows.Next()) rows.Number(0);`
    class Rows {
    public:
        explicit Rows(sqlite3_stmt* statement) : statement(statement) {}
        ~Rows();
        Rows(const Rows&) = delete;
        Rows& operator=(const Rows&) = delete;

        bool Next();
        std::int64_t Number(int column) const;
        int Int(int column) const { return static_cast<int>(Number(column)); }
        double Real(int column) const;
        bool IsNumber(int column) const;
        bool IsReal(int column) const;
        std::string Text(int column) const;

    private:
        sqlite3_stmt* statement;
    };

    /// The same statement can run again when its last rows were read to the end or are gone.
    template <class... Values>
    Rows Query(std::string_view sql, const Values&... values) {
        sqlite3_stmt* statement = Prepared(sql);
        int place = 0;
        (Bind(statement, ++place, values), ...);
        return Rows(statement);
    }

    /// Runs a statement that gives no rows and tells how many rows it changed.
    template <class... Values>
    int Change(std::string_view sql, const Values&... values) {
        Query(sql, values...).Next();
        return ChangedRows();
    }

    /// Several statements without values.
    void Run(const std::string& script);
    std::int64_t LastRow() const;
    /// Rows that were changed since the file was opened.
    std::int64_t AllChanges() const;

    /// Everything within its life happens together or, without Commit, not at all.
    class Transaction {
    public:
        explicit Transaction(Database& database) : database(database) { database.Change("BEGIN"); }
        ~Transaction();
        void Commit();

    private:
        Database& database;
        bool isOpen = true;
    };

private:
    sqlite3_stmt* Prepared(std::string_view sql);
    int ChangedRows() const;

    template <std::integral Number>
    static void Bind(sqlite3_stmt* statement, int place, Number value) {
        BindNumber(statement, place, static_cast<std::int64_t>(value));
    }
    static void Bind(sqlite3_stmt* statement, int place, double value);
    static void Bind(sqlite3_stmt* statement, int place, std::string_view value);
    static void BindNumber(sqlite3_stmt* statement, int place, std::int64_t value);

    sqlite3* connection = nullptr;
    std::unordered_map<std::string_view, sqlite3_stmt*> statements;
};
