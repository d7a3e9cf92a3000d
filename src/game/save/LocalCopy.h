#pragma once

#include <optional>
#include <string>

/// The save record's text in the device's settings, together with whose it is. No text that may hold a player's
/// progress is overwritten by a lesser one without being set aside first.
namespace Game::Data::LocalCopy {

/// The owner of a record that was made without a network.
inline constexpr int64_t kNoOwner = 0;

/// Why a text is set aside. Each reason has a key of its own, which keeps the latest such text.
enum class Damage { Unreadable, Repaired };

std::string Text();
/// The id of the player; nothing if the copy does not say.
std::optional<int64_t> Owner();

/// Another owner's copy is set aside first, since it may hold what was never pushed.
void Write(std::optional<int64_t> owner, std::string_view text);
/// Makes what was set aside for this owner the local copy again.
void BringBack(int64_t owner);
/// The copy, whoever's it was, goes on as this owner's.
void HandOver(int64_t owner);

/// A fingerprint of the record that the server was last known to hold for the player. Empty if it is not known to hold
/// any.
std::string OnServer(int64_t player);
void SetOnServer(int64_t player, std::string_view fingerprint);

/// The fingerprints of what the player's record has been before, as far as the server was told, with spaces between.
std::string Lineage(int64_t player);
void SetLineage(int64_t player, std::string_view fingerprints);

/// The game never reads the text again: it is there for whoever helps the player.
void SetAside(Damage damage, std::string_view text);

/// Of the player's records that another took the place of, the one that had come furthest. It is there for whoever
/// helps the player.
std::string Replaced(int64_t player);
void SetReplaced(int64_t player, std::string_view text);

/// The copy that earlier versions set aside when they took an empty answer of the server for the record. It is of the
/// local copy's owner, and leaves and returns with him.
std::string Emptied();
void ForgetEmptied();

}  // namespace Game::Data::LocalCopy
