/*
 * Holds an exclusive flock on a file inside the folder for as long as the object keeps its
 * descriptor open.
 */
#include "platform/store/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "platform/store/Database.h"

FolderLock::FolderLock(const std::filesystem::path& folder)
    : descriptor(::open((folder / "in-use").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {
    if (descriptor < 0) throw Database::Unwritable(folder.string() + " can't be written");
    // LOCK_NB refuses at once instead of waiting for the holder.
    if (::flock(descriptor, LOCK_EX | LOCK_NB) == 0) return;
    ::close(descriptor);
    throw Taken(folder.string() + " is in use");
}

FolderLock::~FolderLock() {
    ::close(descriptor);
}
