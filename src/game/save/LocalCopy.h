#pragma once

#include <optional>
#include <string>

/// The text of the save record in the device's settings, with the id of the player who owns it. Each owner's text is
/// kept when another player's becomes the current one.
namespace Game::Data::LocalCopy {

/// The owner of a record that was created without a network.
inline constexpr int64_t kOfflinePlayer = 0;

/// The reason why `SetAside` stores a text. Each reason has its own key, which holds the latest such text.
enum class Damage { Unreadable, Repaired };

/// The current text. Empty if there is none.
std::string Text();
/// The owner of the current text. Nothing if an early version of the game stored it, without an owner.
std::optional<int64_t> Owner();

/// Stores the current text. Another owner's text is moved to a key of its own first.
void Write(std::optional<int64_t> owner, std::string_view text);
/// Makes the text that `Write` moved away for this owner the current one again, if there is any.
void BringBack(int64_t owner);
/// Makes `owner` the owner of the current text.
void HandOver(int64_t owner);

/// A fingerprint of the record that device and server last had in common. Empty if they never had.
std::string Common(int64_t player);
void SetCommon(int64_t player, std::string_view fingerprint);

// The game never reads these texts again. They let a helper restore a player's record.

void SetAside(Damage damage, std::string_view text);
/// The furthest of the player's records that were replaced by another one.
std::string Replaced(int64_t player);
void SetReplaced(int64_t player, std::string_view text);

}  // namespace Game::Data::LocalCopy
