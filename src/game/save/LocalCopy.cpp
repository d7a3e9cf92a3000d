#include "game/save/LocalCopy.h"

#include "base/Format.h"
#include "base/Strings.h"
#include "foundation/storage/GamePlayerPrefs.h"

namespace Game::Data::LocalCopy {
namespace {

constexpr std::string_view kOwnerKey = "Game_Server_Data_Owner";
constexpr std::string_view kEmptiedKey = "Game_Server_Data_Emptied";

std::string AsideKey(const FormatArgument& name) { return Format("{0}_{1}", GamePlayerPrefs::Game_Server_Data, name); }
std::string OnServerKey(int64_t player) { return AsideKey(Format("OnServer_{0}", player)); }
std::string LineageKey(int64_t player) { return AsideKey(Format("Lineage_{0}", player)); }
std::string ReplacedKey(int64_t player) { return AsideKey(Format("Replaced_{0}", player)); }
std::string EmptiedKeyOf(int64_t owner) { return Format("{0}_{1}", kEmptiedKey, owner); }

void MoveText(std::string_view from, std::string_view to) {
    if (!GamePlayerPrefs::HasKey(from)) return;
    GamePlayerPrefs::SetString(to, GamePlayerPrefs::GetString(from));
    GamePlayerPrefs::RemoveData(from);
}

}  // namespace

std::string Text() { return GamePlayerPrefs::GetString(GamePlayerPrefs::Game_Server_Data); }

std::optional<int64_t> Owner() { return Strings::ParseNumber<int64_t>(GamePlayerPrefs::GetString(kOwnerKey)); }

void Write(std::optional<int64_t> owner, std::string_view text) {
    const std::optional<int64_t> before = Owner();
    if (owner && owner != before) {
        if (before) {
            GamePlayerPrefs::SetString(AsideKey(*before), Text());
            MoveText(kEmptiedKey, EmptiedKeyOf(*before));
        }
        HandOver(*owner);
    }
    GamePlayerPrefs::SetString(GamePlayerPrefs::Game_Server_Data, text);
}

void BringBack(int64_t owner) {
    const std::string key = AsideKey(owner);
    if (!GamePlayerPrefs::HasKey(key)) return;
    Write(owner, GamePlayerPrefs::GetString(key));
    GamePlayerPrefs::RemoveData(key);
    MoveText(EmptiedKeyOf(owner), kEmptiedKey);
}

void HandOver(int64_t owner) { GamePlayerPrefs::SetString(kOwnerKey, std::to_string(owner)); }

std::string OnServer(int64_t player) { return GamePlayerPrefs::GetString(OnServerKey(player)); }
void SetOnServer(int64_t player, std::string_view fingerprint) {
    GamePlayerPrefs::SetString(OnServerKey(player), fingerprint);
}

std::string Lineage(int64_t player) { return GamePlayerPrefs::GetString(LineageKey(player)); }
void SetLineage(int64_t player, std::string_view fingerprints) {
    GamePlayerPrefs::SetString(LineageKey(player), fingerprints);
}

void SetAside(Damage damage, std::string_view text) {
    GamePlayerPrefs::SetString(AsideKey(damage == Damage::Unreadable ? "Unreadable" : "Repaired"), text);
}

std::string Replaced(int64_t player) { return GamePlayerPrefs::GetString(ReplacedKey(player)); }
void SetReplaced(int64_t player, std::string_view text) { GamePlayerPrefs::SetString(ReplacedKey(player), text); }

std::string Emptied() { return GamePlayerPrefs::GetString(kEmptiedKey); }
void ForgetEmptied() { GamePlayerPrefs::RemoveData(kEmptiedKey); }

}  // namespace Game::Data::LocalCopy
