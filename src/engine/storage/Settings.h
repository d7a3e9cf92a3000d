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
    /// Fails and changes nothing if the file exists but cannot be read. Otherwise the next write would replace a file
    /// that may be intact.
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

    /// Saves the changes before it returns. After a failure, logs an error and returns false; the changes stay in
    /// memory and later frames retry.
    static bool Flush();

    /// True if the last write failed, so that a restart would lose the changes.
    static bool WriteFailed();

    /// If there are changes, saves them on a worker thread, unless the previous background write is still running.
    /// Called at the end of each frame, so explicit flushes are not necessary and the changes of a frame are saved
    /// together. Retries after a failure.
    static void FlushInBackground();
};
