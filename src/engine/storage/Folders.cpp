/*
 * Keeps the paths of the writable folder and the shipped-files folder in one state object, with
 * defaults taken from the environment and the location of the executable. The setters convert a
 * path to absolute, normalized form before storing it. Claiming works on the persistent path as it
 * is at that moment, so another folder has to be set first.
 */
#include "engine/storage/Folders.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>

#include "base/Immortal.h"
#include "engine/storage/Files.h"

namespace {

using Path = std::filesystem::path;

// The empty component adds a trailing separator, and `parent_path` then strips just that: both
// "/a/b" and "/a/b/" become "/a/b".
Path Normalize(const Path& folder) { return (std::filesystem::absolute(folder) / "").lexically_normal().parent_path(); }

Path UserDataFolder() {
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder == '/') return folder;
    if (const char* home = std::getenv("HOME"); home && *home) return Path(home) / ".local/share";
    return Folders::Program().parent_path();
}

struct FolderPaths {
    Path persistent = Normalize(UserDataFolder() / "muster");
    Path data = Folders::Program().parent_path() / "data";
};
Immortal<FolderPaths> gFolderPaths;

}  // namespace

const Path& Folders::Persistent() { return gFolderPaths->persistent; }
void Folders::SetPersistent(const Path& folder) { gFolderPaths->persistent = Normalize(folder); }

Status Folders::ClaimPersistent() {
    if (Status created = Files::CreateFolder(Persistent()); !created) return created;

    // Keep the descriptor open, so that the lock lasts until the process exits. If the file system does not support
    // locks, continue without one.
    const int folder = open(Persistent().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder >= 0 && flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        close(folder);
        return Failure{"the game is already running with the save folder " + Persistent().string()};
    }

    // Creating the folder succeeds if it already exists, and the lock needs only read access, so a
    // trial write is what proves that files can be stored.
    const Path trial = Persistent() / "writable";
    if (Status written = Files::WriteText(trial, "yes"); !written) {
        return Failure{"the save folder cannot be written: " + written.Error()};
    }
    return Files::Remove(trial);
}

const Path& Folders::Data() { return gFolderPaths->data; }
void Folders::SetData(const Path& folder) { gFolderPaths->data = Normalize(folder); }

Path Folders::Program() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }
