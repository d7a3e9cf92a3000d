#include "game/save/LocalCopy.h"

#include "base/Format.h"
#include "base/Strings.h"
#include "foundation/storage/GamePlayerPrefs.h"

namespace Game::Data::LocalCopy {
namespace {

constexpr std::string_view kOwnerKey = "Game_Server_Data_Owner";
constexpr std::string_view kEmptiedKey = "Game_Server_Data_Emptied";

std::string AsideKey(const FormatArgument& name) { return Format("{0}_{1}", GamePlayerPrefs::Game_Server_Data, name); }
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
        if (before.value_or(kNoOwner) != kNoOwner) {
            GamePlayerPrefs::SetString(AsideKey(*before), Text());
            MoveText(kEmptiedKey, EmptiedKeyOf(*before));
        }
        GamePlayerPrefs::SetString(kOwnerKey, std::to_string(*owner));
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

void SetAside(Damage damage, std::string_view text) {
    GamePlayerPrefs::SetString(AsideKey(damage == Damage::Unreadable ? "Unreadable" : "Repaired"), text);
}

std::string Emptied() { return GamePlayerPrefs::GetString(kEmptiedKey); }
void ForgetEmptied() { GamePlayerPrefs::RemoveData(kEmptiedKey); }

}  // namespace Game::Data::LocalCopy
