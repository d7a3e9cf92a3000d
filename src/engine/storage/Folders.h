#pragma once

#include <filesystem>

#include "base/Result.h"

/// Where the game's files lie. Both paths are absolute and end without a separator. They are set before the first scene
/// loads and may then be read from any thread.
class Folders {
public:
    /// What survives a restart: settings, caches, the save record. By default "muster" in the user's data folder.
    static const std::filesystem::path& Persistent();
    static void SetPersistent(const std::filesystem::path& folder);
    /// Makes the persistent folder and keeps other programs out of it until this one ends, however it ends. Fails when
    /// another program has it, or nothing can be written there.
    static Status ClaimPersistent();

    /// What ships with the program and is never written. By default "data" beside the program's own folder.
    static const std::filesystem::path& Data();
    static void SetData(const std::filesystem::path& folder);

    /// The folder that holds the running program.
    static std::filesystem::path Program();
};
