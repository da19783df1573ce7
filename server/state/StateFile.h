#pragma once

#include <filesystem>
#include <optional>
#include <stop_token>

#include "platform/store/Database.h"
#include "platform/store/FolderLock.h"
#include "platform/store/SpareCopy.h"

namespace Server {

/// The players' state on the disk: one file in a folder that belongs to one server at a time.
class StateFile {
public:
    /// Makes the folder if need be, replaces a damaged file by its copy and copies a sound one. Without a folder the
    /// state is kept in memory.
    explicit StateFile(const std::filesystem::path& folder);

    Database Open() const { return Database(path, Database::Outlives::PowerCut); }
    /// For a server that runs for months: every day's copy takes the last one's place, while others write.
    void CopyDaily(std::stop_token stop) const;

    SpareCopy::Outcome outcome = SpareCopy::Outcome::Sound;

private:
    std::filesystem::path path;
    std::optional<FolderLock> lock;
};

}  // namespace Server
