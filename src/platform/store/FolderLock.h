#pragma once

#include <filesystem>
#include <stdexcept>

/// Keeps a folder for one program at a time. It is free again when the program ends, however it ends.
class FolderLock {
public:
    struct Taken : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    /// Throws Taken while another one holds the folder, Database::Unwritable when it can't be written.
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

private:
    int descriptor;
};
