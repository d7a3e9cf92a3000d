/*
 * Gives access to the config tables by name instead of by row class. Tables binds each name to a
 * class and its table, Find searches that list, and the GetCfg overloads go from the name to the
 * entry to the row, and with a key on to a single value. Ids given as text are turned into numbers
 * first.
 */
#include "foundation/config/CTypeName.h"

#include "base/Format.h"
#include "base/Strings.h"
#include "foundation/config/rows/CActivityCfg.h"
#include "foundation/config/rows/CActvcSpecialCfg.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/config/rows/CArmyLvUpCfg.h"
#include "foundation/config/rows/CArmySkill.h"
#include "foundation/config/rows/CArmySkillCfg.h"
#include "foundation/config/rows/CAudioCfg.h"
#include "foundation/config/rows/CBattleDefenseTowerCfg.h"
#include "foundation/config/rows/CBullet.h"
#include "foundation/config/rows/CBulletCfg.h"
#include "foundation/config/rows/CCashCardCfg.h"
#include "foundation/config/rows/CChCfg.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "foundation/config/rows/CDifficultyCfg.h"
#include "foundation/config/rows/CEnCfg.h"
#include "foundation/config/rows/CEnergyGaugeCfg.h"
#include "foundation/config/rows/CFakeWarRewardCfg.h"
#include "foundation/config/rows/CFightcardCfg.h"
#include "foundation/config/rows/CFormationCfg.h"
#include "foundation/config/rows/CGameAudioCfg.h"
#include "foundation/config/rows/CGoldCardCfg.h"
#include "foundation/config/rows/CImpact.h"
#include "foundation/config/rows/CImpactCfg.h"
#include "foundation/config/rows/CJumpCfg.h"
#include "foundation/config/rows/CLevelRewardCfg.h"
#include "foundation/config/rows/CNpcTroopClassCfg.h"
#include "foundation/config/rows/CResearchCfg.h"
#include "foundation/config/rows/CSearchCfg.h"
#include "foundation/config/rows/CSecretShopItemCfg.h"
#include "foundation/config/rows/CShopCfg.h"

namespace Cfg::H {
namespace {

// Takes the row class once, so that the type and the table of an entry cannot disagree.
template <class T>
CTypeName::Entry Listed(std::string_view name) {
    return {name, typeid(T), CH<T>::Storage()};
}

// Turns "13" into 13 and throws std::invalid_argument for text such as "abc", so that a malformed
// id is not mistaken for a missing row.
int ParseId(std::string_view text) {
    const std::optional<int> id = Strings::ParseNumber<int>(text);
    return id ? *id : throw std::invalid_argument(Format("\"{0}\" is not the id of a config row", text));
}

}  // namespace

// The name AudioCfg gives a path that ends in Config/AudioCfg.tsv. The name is both the lookup key
// and the file name, so changing its spelling in Tables changes both.
std::string CTypeName::Entry::Path() const { return Format("Assets/vt6/Vt6Demo/ResourceRoot/Config/{0}.tsv", name); }

std::span<const CTypeName::Entry> CTypeName::Tables() {
    // Built in the first call and kept until the program ends, so the span and the pointers that
    // Find returns stay valid. A table without a line here is unknown to Find and Tns.
    static const Entry tables[] = {
        Listed<G::CActivityCfg>("ActivityCfg"),
        Listed<G::CActvcSpecialCfg>("ActvcSpecialCfg"),
        Listed<G::CArmyCfg>("ArmyCfg"),
        Listed<G::CArmyLvUpCfg>("ArmyLvUpCfg"),
        Listed<G::CArmySkill>("ArmySkill"),
        Listed<G::CArmySkillCfg>("ArmySkillCfg"),
        Listed<G::CAudioCfg>("AudioCfg"),
        Listed<G::CBattleDefenseTowerCfg>("BattleDefenseTowerCfg"),
        Listed<G::CBullet>("Bullet"),
        Listed<G::CBulletCfg>("BulletCfg"),
        Listed<G::CCashCardCfg>("CashCardCfg"),
        Listed<G::CChCfg>("ChCfg"),
        Listed<G::CConfigCfg>("ConfigCfg"),
        Listed<G::CDifficultyCfg>("DifficultyCfg"),
        Listed<G::CEnCfg>("EnCfg"),
        Listed<G::CEnergyGaugeCfg>("EnergyGaugeCfg"),
        Listed<G::CFakeWarRewardCfg>("FakeWarRewardCfg"),
        Listed<G::CFightcardCfg>("fightcardCfg"),
        Listed<G::CFormationCfg>("FormationCfg"),
        Listed<G::CGameAudioCfg>("GameAudioCfg"),
        Listed<G::CGoldCardCfg>("GoldCardCfg"),
        Listed<G::CImpact>("Impact"),
        Listed<G::CImpactCfg>("ImpactCfg"),
        Listed<G::CJumpCfg>("JumpCfg"),
        Listed<G::CLevelRewardCfg>("LevelRewardCfg"),
        Listed<G::CNpcTroopClassCfg>("NpcTroopClassCfg"),
        Listed<G::CResearchCfg>("ResearchCfg"),
        Listed<G::CSearchCfg>("SearchCfg"),
        Listed<G::CSecretShopItemCfg>("SecretShopItemCfg"),
        Listed<G::CShopCfg>("ShopCfg"),
    };
    return tables;
}

const CTypeName::Entry* CTypeName::Find(std::string_view name) {
    // The match is exact, including case. Separate calls to Tables return spans over the same
    // array, so their iterators can be compared.
    const auto found = std::ranges::find(Tables(), name, &Entry::name);
    return found == Tables().end() ? nullptr : &*found;
}

const std::map<std::type_index, std::string>& CTypeName::Tns() {
    // The constructor fills the map, so the static below is complete after the first call, and
    // later calls only return it.
    struct Paths : std::map<std::type_index, std::string> {
        Paths() {
            for (const Entry& entry : Tables()) emplace(entry.rowClass, entry.Path());
        }
    };
    static Immortal<Paths> paths;
    return *paths;
}

Row<ICfg> CTypeName::GetCfg(std::string_view name, int id) {
    const Entry* entry = Find(name);
    return entry ? entry->table.Find(id) : nullptr;
}

// ParseId runs before the name is looked up, so a malformed id throws even if the table is
// unknown.
Row<ICfg> CTypeName::GetCfg(std::string_view name, std::string_view id) { return GetCfg(name, ParseId(id)); }

std::any CTypeName::GetCfg(std::string_view name, int id, std::string_view key) {
    const Row<ICfg> row = GetCfg(name, id);
    // An unknown table or a missing row gives an empty std::any. Callers should test has_value
    // first, because std::any_cast to a value throws if there is none.
    return row ? row->Get(key) : std::any();
}

std::any CTypeName::GetCfg(std::string_view name, std::string_view id, std::string_view key) {
    return GetCfg(name, ParseId(id), key);
}

}  // namespace Cfg::H
