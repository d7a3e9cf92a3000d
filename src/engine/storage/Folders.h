#pragma once

#include <filesystem>

#include "base/Result.h"

/// The folders of the game's files. The paths are absolute and do not end with a separator. Set them at the start of
/// the program, before other threads read them.
class Folders {
public:
    /// The folder in which the game stores its files, such as settings, caches and logs. Default: "muster" in the
    /// user's data folder.
    static const std::filesystem::path& Persistent();
    static void SetPersistent(const std::filesystem::path& folder);
    /// Creates the persistent folder and locks it until this process exits. Fails if another process has locked it or
    /// the folder is not writable.
    static Status ClaimPersistent();

    /// The folder of the read-only files that ship with the program. Default: "data" next to the program's folder.
    static const std::filesystem::path& Data();
    static void SetData(const std::filesystem::path& folder);

    /// The folder of the running program.
    static std::filesystem::path Program();
};
