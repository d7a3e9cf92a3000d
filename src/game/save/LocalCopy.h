#pragma once

#include <optional>
#include <string>

/// Stores the text of the current save record in the device's settings, with the id of the player who owns the record.
/// When the record of another player replaces the current record, the old text is stored separately for `RestoreKept`.
namespace Game::Data::LocalCopy {

/// The owner of a record that was created without a network.
inline constexpr int64_t kOfflinePlayer = 0;

/// The reason for a call of `SaveBackup`. Only the latest text of each reason is kept.
enum class Damage { Unreadable, Repaired };

/// The current text. Empty if there is none.
std::string Text();
/// The owner of the current text. Nothing if the owner is unknown.
std::optional<int64_t> Owner();

/// Replaces the current text. If the previous text has another owner, keeps it for `RestoreKept`.
void Write(std::optional<int64_t> owner, std::string_view text);
/// Replaces the current text by the text that `Write` has kept for this owner, if there is one.
void RestoreKept(int64_t owner);
void SetOwner(int64_t owner);

/// A fingerprint of the last record that was the same on the device and on the server. Empty if there was none.
std::string Common(int64_t player);
void SetCommon(int64_t player, std::string_view fingerprint);

// The following functions store and return backups, from which the support team can restore a player's record. The game
// itself never restores a backup.

void SaveBackup(Damage damage, std::string_view text);
/// The text of a record that was overwritten by another record of the same player. If several records were overwritten,
/// the text of the record with the most progress.
std::string Replaced(int64_t player);
void SetReplaced(int64_t player, std::string_view text);

}  // namespace Game::Data::LocalCopy
