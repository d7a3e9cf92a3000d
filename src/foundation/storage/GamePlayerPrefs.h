#pragma once

#include <string>
#include <string_view>

/// The game's settings, stored by the engine under keys that begin with `AppPrefix`. A missing value is 0 or "".
class GamePlayerPrefs {
public:
    static constexpr std::string_view AppPrefix = "Vt6_";

    /// The key of the device's copy of the save record.
    static constexpr std::string_view Game_Server_Data = "Game_Server_Data";

    static std::string GetKey(std::string_view key);
    static bool HasKey(std::string_view key);

    static void SetInt(std::string_view key, int value);
    static int GetInt(std::string_view key);

    /// Stored as an integer. Only 1 is read as true.
    static void SetBool(std::string_view key, bool value);
    static bool GetBool(std::string_view key);

    static void SetFloat(std::string_view key, float value);
    static float GetFloat(std::string_view key);

    static void SetString(std::string_view key, std::string_view value);
    static std::string GetString(std::string_view key);

    static void RemoveData(std::string_view key);

    /// Deletes all settings, including those without the prefix.
    static void RemoveALlData();
};
