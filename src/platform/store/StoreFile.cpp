#include "platform/store/StoreFile.h"

#include <fmt/format.h>

#include "platform/Log.h"

namespace fs = std::filesystem;

namespace {

fs::path WithEnding(const fs::path& file, std::string_view ending) {
    auto longer = file;
    longer += ending;
    return longer;
}

fs::path CopyOf(const fs::path& file) {
    return WithEnding(file, ".copy");
}

}  // namespace

Store::File::File(fs::path file) : path(std::move(file)), database(path) {
    database.Run("CREATE TABLE IF NOT EXISTS stored (key TEXT PRIMARY KEY, value) WITHOUT ROWID");
    Database::Rows check = database.Query("PRAGMA quick_check(1)");
    if (!check.Next() || check.Text(0) != "ok") throw Database::Damaged(path.string() + ": " + check.Text(0));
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

void Store::File::Write(const std::vector<std::string>& keys,
                        const std::function<const Value*(const std::string&)>& find) {
    Database::Transaction together(database);
    for (const auto& key : keys) {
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
    const std::string unfinished = WithEnding(path, ".new-copy");
    fs::remove(unfinished);
    Database::MakeForOwnerOnly(unfinished);
    database.Change("VACUUM INTO ?", unfinished);
    fs::rename(unfinished, CopyOf(path));
}

void Store::File::RemoveCopy() {
    fs::remove(CopyOf(path));
}

void Store::File::SetAside(const fs::path& file) {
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
