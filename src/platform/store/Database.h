#pragma once

#include <sqlite3.h>

#include <filesystem>
#include <functional>
#include <stdexcept>

#include "platform/store/Store.h"

/// The file beneath a store: one table of keys and values.
class Store::Database {
public:
    /// The file is there but doesn't hold what was written.
    struct Damaged : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    explicit Database(std::filesystem::path file);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    void ReadAll(const std::function<void(std::string key, Value value)>& receive);

    /// Throws std::runtime_error when the disk refuses; then nothing of it was written.
    void Write(const std::vector<std::string>& keys, const std::function<const Value*(const std::string&)>& find);

    /// A second file with the same content, for the day on which the first one is damaged.
    void KeepCopy();
    void RemoveCopy();

    /// Renames the damaged file and puts the copy in its place, if there is one.
    static void SetAside(const std::filesystem::path& file);

private:
    class Statement;

    void Execute(const char* sql);
    [[noreturn]] void Fail();

    std::filesystem::path file;
    sqlite3* connection = nullptr;
};
