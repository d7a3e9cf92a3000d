#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "base/Result.h"

/// The key-value store that survives a restart. A key holds one integer, float or text; read as another kind it counts
/// as missing. Safe on any thread.
///
/// All values lie in one file that is replaced whole, so a killed program starts again with a state it once had.
class Settings {
public:
    /// Drops what is in memory and continues with the file's values. Until then nothing is stored anywhere.
    /// What the file has lost comes from its copy (see `SettingsFile`). Fails, and changes nothing, if the file is
    /// there but cannot be read: the next write would replace it.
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

    /// Writes what changed before it returns. A failure is logged and gives false; the changes stay in memory, and
    /// later frames try again.
    static bool Flush();

    /// Whether the latest write failed, so that a restart would lose what has changed.
    static bool WriteFailed();

    /// Has a worker write the values as they are now, unless one is still at it. This ends every frame, so nobody has
    /// to flush, and what one frame changes is stored together or not at all. What a full disk has kept from being
    /// saved is written within seconds once there is room.
    static void FlushInBackground();
};
