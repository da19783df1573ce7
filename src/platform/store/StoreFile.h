#pragma once

#include <filesystem>
#include <functional>

#include "platform/store/Database.h"
#include "platform/store/Store.h"

/// The file beneath a store: one table of keys and values.
class Store::File {
public:
    /// Throws Database::Damaged when it doesn't hold what was written.
    explicit File(std::filesystem::path file);

    void ReadAll(const std::function<void(std::string key, Value value)>& receive);

    /// Throws std::runtime_error when the disk refuses; then nothing of it was written.
    void Write(const std::unordered_set<std::string>& keys,
               const std::function<const Value*(const std::string&)>& find);

    /// A second file with the same content, for the day on which the first one is damaged.
    void KeepCopy();
    void RemoveCopy();

private:
    std::filesystem::path path;
    Database database;
};
