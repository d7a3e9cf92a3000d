/*
 * Maps each kind of text to a key in the device's settings. The current text and its owner have
 * one fixed key each, and the rest, such as backups and the texts of other owners, has keys made
 * from the base key and a name. `Write` puts the old text aside when the owner changes, and
 * `RestoreKept` brings a kept text back through `Write`, so the text it replaces is kept in turn.
 */
#include "game/save/LocalCopy.h"

#include "base/Format.h"
#include "base/Strings.h"
#include "foundation/storage/GamePlayerPrefs.h"

namespace Game::Data::LocalCopy {
namespace {

constexpr std::string_view kOwnerKey = "Game_Server_Data_Owner";

// With a bare player id as the name, this is the key of the player's kept text: for player 42 it
// ends in "_42", while `CommonKey` ends in "_OnServer_42".
std::string KeyOf(const FormatArgument& name) { return Format("{0}_{1}", GamePlayerPrefs::Game_Server_Data, name); }
std::string CommonKey(int64_t player) { return KeyOf(Format("OnServer_{0}", player)); }
std::string ReplacedKey(int64_t player) { return KeyOf(Format("Replaced_{0}", player)); }

}  // namespace

std::string Text() { return GamePlayerPrefs::GetString(GamePlayerPrefs::Game_Server_Data); }

std::optional<int64_t> Owner() { return Strings::ParseNumber<int64_t>(GamePlayerPrefs::GetString(kOwnerKey)); }

void Write(std::optional<int64_t> owner, std::string_view text) {
    const std::optional<int64_t> before = Owner();
    // Without an `owner`, the stored owner stays as it is and nothing is put aside.
    if (owner && owner != before) {
        // Must run before the owner and the text are overwritten, because both are still the old
        // ones here.
        if (before) GamePlayerPrefs::SetString(KeyOf(*before), Text());
        SetOwner(*owner);
    }
    GamePlayerPrefs::SetString(GamePlayerPrefs::Game_Server_Data, text);
}

void RestoreKept(int64_t owner) {
    const std::string key = KeyOf(owner);
    if (!GamePlayerPrefs::HasKey(key)) return;
    Write(owner, GamePlayerPrefs::GetString(key));
    // Once the text is current again, the kept one must go. Otherwise a later call would put it
    // back over newer progress.
    GamePlayerPrefs::RemoveData(key);
}

void SetOwner(int64_t owner) { GamePlayerPrefs::SetString(kOwnerKey, std::to_string(owner)); }

std::string Common(int64_t player) { return GamePlayerPrefs::GetString(CommonKey(player)); }
void SetCommon(int64_t player, std::string_view fingerprint) {
    GamePlayerPrefs::SetString(CommonKey(player), fingerprint);
}

void SaveBackup(Damage damage, std::string_view text) {
    GamePlayerPrefs::SetString(KeyOf(damage == Damage::Unreadable ? "Unreadable" : "Repaired"), text);
}

std::string Replaced(int64_t player) { return GamePlayerPrefs::GetString(ReplacedKey(player)); }
void SetReplaced(int64_t player, std::string_view text) { GamePlayerPrefs::SetString(ReplacedKey(player), text); }

}  // namespace Game::Data::LocalCopy
