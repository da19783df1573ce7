/*
 * Keeps each value as a row whose SQLite type tells its kind, so that ReadAll gives back the same
 * variant that Write was handed.
 */
#include "platform/store/StoreFile.h"

#include "platform/store/SpareCopy.h"

Store::File::File(std::filesystem::path file) : path(std::move(file)), database(path) {
    // The value column has no declared type, so SQLite doesn't convert: a float 1 comes back as a
    // real, not an integer.
    database.Run("CREATE TABLE IF NOT EXISTS stored (key TEXT PRIMARY KEY, value) WITHOUT ROWID");
    database.CheckWhole();
}

void Store::File::ReadAll(const std::function<void(std::string, Value)>& receive) {
    Database::Rows rows = database.Query("SELECT key, value FROM stored");
    const auto value = [&rows]() -> Value {
        if (rows.IsNumber(1)) return rows.Int(1);
        if (rows.IsReal(1)) return static_cast<float>(rows.Real(1));
        return rows.Text(1);
    };
    while (rows.Next()) receive(rows.Text(0), value());
}

void Store::File::Write(const std::unordered_set<std::string>& keys,
                        const std::function<const Value*(const std::string&)>& find) {
    // When a statement throws, this rolls back the keys already written.
    Database::Transaction together(database);
    for (const auto& key : keys) {
        // A null pointer from find means that the key no longer exists.
        if (const Value* value = find(key))
            std::visit(
                [&](const auto& content) {
                    database.Change("INSERT OR REPLACE INTO stored VALUES (?, ?)", key, content);
                },
                *value);
        else
            database.Change("DELETE FROM stored WHERE key = ?", key);
    }
    together.Commit();
}

void Store::File::KeepCopy() {
    SpareCopy::Make(database, path);
}

void Store::File::RemoveCopy() {
    SpareCopy::Remove(path);
}
