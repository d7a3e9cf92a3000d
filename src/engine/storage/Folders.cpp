#include "engine/storage/Folders.h"

#include <cstdlib>

#include "base/Immortal.h"

namespace {

using Path = std::filesystem::path;

Path Tidy(const Path& folder) { return (std::filesystem::absolute(folder) / "").lexically_normal().parent_path(); }

Path UserDataFolder() {
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder == '/') return folder;
    if (const char* home = std::getenv("HOME"); home && *home) return Path(home) / ".local/share";
    return Folders::Program().parent_path();
}

struct FolderPaths {
    Path persistent = Tidy(UserDataFolder() / "muster");
    Path data = Folders::Program().parent_path() / "data";
};

}  // namespace

const Path& Folders::Persistent() { return Immortal<FolderPaths>().persistent; }
void Folders::SetPersistent(const Path& folder) { Immortal<FolderPaths>().persistent = Tidy(folder); }

const Path& Folders::Data() { return Immortal<FolderPaths>().data; }
void Folders::SetData(const Path& folder) { Immortal<FolderPaths>().data = Tidy(folder); }

Path Folders::Program() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }
