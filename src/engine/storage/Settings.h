#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "base/Result.h"

/// The persistent key-value store. A value is an integer, a float or a text; the getters treat a value of another type
/// as missing. Thread-safe.
///
/// All values are stored in one file that is replaced atomically, so a killed program restarts with a consistent state.
class Settings {
public:
    /// Loads the file and discards the values in memory. Nothing is saved before this call. If the file is missing or
    /// damaged, loads its copy (see `SettingsFile`).
    ///
    /// Fails and changes nothing if the file exists but cannot be read. Such a file may be intact, so later writes must
    /// not replace it.
    static Status Open(const std::filesystem::path& file);

    static bool Has(std::string_view key);
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static std::string GetString(std::string_view key, std::string_view fallback = "");

    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string_view value);
    static void Delete(std::string_view key);
    static void DeleteAll();

    /// Saves the changes before it returns. Returns false if the write fails. The changes then stay in memory, and
    /// later frames retry the write.
    static bool Flush();

    /// True if the last write failed, so that a restart would lose the changes.
    static bool WriteFailed();

    /// Called at the end of each frame. Saves changes on a worker thread, unless the previous background write is still
    /// running. Retries a failed write after a few seconds.
    static void FlushInBackground();
};
