#include "platform/store/SpareCopy.h"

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

/// Renames the damaged file and puts the copy in its place, if there is one.
SpareCopy::Outcome SetAside(const fs::path& file) {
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
    return hasCopy ? SpareCopy::Outcome::Replaced : SpareCopy::Outcome::Lost;
}

}  // namespace

SpareCopy::Outcome SpareCopy::OpenOrReplace(const fs::path& file, const std::function<void()>& open) {
    Outcome outcome = Outcome::Sound;
    while (true) {
        try {
            open();
            return outcome;
        } catch (const Database::Damaged&) {
            if (outcome == Outcome::Lost) throw;
            // The copy may be damaged too; it is then set aside like the file before it.
            outcome = SetAside(file);
        }
    }
}

void SpareCopy::CheckEmpty(const fs::path& file) {
    if (fs::exists(CopyOf(file))) throw Database::Damaged(file.string() + ": empty, though it has a copy");
}

void SpareCopy::Make(Database& database, const fs::path& file) {
    const std::string unfinished = WithEnding(file, ".new-copy");
    fs::remove(unfinished);
    Database::MakeForOwnerOnly(unfinished);
    try {
        database.Change("VACUUM INTO ?", unfinished);
    } catch (const Database::Unwritable&) {
        fs::remove(unfinished);  // what there was no room for would keep the disk full
        throw;
    }
    fs::rename(unfinished, CopyOf(file));
}

void SpareCopy::Remove(const fs::path& file) {
    fs::remove(CopyOf(file));
}
