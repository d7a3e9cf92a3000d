/*
 * Forwards typed reads and writes to the engine's `Settings`, after `GetKey` has put the prefix
 * before the key. Booleans take a detour through the integer functions, so both kinds share one
 * stored form. `RemoveALlData` is the one operation that ignores the prefix.
 */
#include "foundation/storage/GamePlayerPrefs.h"

#include "engine/storage/Settings.h"

std::string GamePlayerPrefs::GetKey(std::string_view key) { return std::string(AppPrefix).append(key); }
bool GamePlayerPrefs::HasKey(std::string_view key) { return Settings::Has(GetKey(key)); }

void GamePlayerPrefs::SetInt(std::string_view key, int value) { Settings::SetInt(GetKey(key), value); }
int GamePlayerPrefs::GetInt(std::string_view key) { return Settings::GetInt(GetKey(key)); }

// Passes the plain key on, because `SetInt` adds the prefix. Calling `GetKey` here as well would
// store the value under "Vt6_Vt6_...".
void GamePlayerPrefs::SetBool(std::string_view key, bool value) { SetInt(key, value ? 1 : 0); }
bool GamePlayerPrefs::GetBool(std::string_view key) { return GetInt(key) == 1; }

void GamePlayerPrefs::SetFloat(std::string_view key, float value) { Settings::SetFloat(GetKey(key), value); }
float GamePlayerPrefs::GetFloat(std::string_view key) { return Settings::GetFloat(GetKey(key)); }

void GamePlayerPrefs::SetString(std::string_view key, std::string_view value) {
    Settings::SetString(GetKey(key), value);
}
std::string GamePlayerPrefs::GetString(std::string_view key) { return Settings::GetString(GetKey(key)); }

void GamePlayerPrefs::RemoveData(std::string_view key) { Settings::Delete(GetKey(key)); }
void GamePlayerPrefs::RemoveALlData() { Settings::DeleteAll(); }
