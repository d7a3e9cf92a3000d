/*
 * Runs over the tables that ship with the game and checks that their content holds together: rows
 * can be parsed, rows used by id exist, and army ids follow their scheme. The fixture loads the
 * bundles once per test, and tables are then reached by name or through their row type. A failure
 * here usually calls for a change to the data, not to the code.
 */
#include "base/Strings.h"
#include "core/localization/LocalizationMgr.h"
#include "foundation/config/CTypeName.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "foundation/config/rows/CFormationCfg.h"
#include "protocol/messages/ErrCode.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"

namespace {

using Cfg::H::CTypeName;

struct ShippedTables : EngineTest {
    ShippedTables() { LoadShippedBundles(); }

    // Only for tables that CTypeName lists, since the entry found is dereferenced at once.
    static size_t RowCount(std::string_view table) { return CTypeName::Find(table)->table.Rows().size(); }
};

TEST_F(ShippedTables, AllTablesExistAndEveryRowIsValid) {
    for (const CTypeName::Entry& entry : CTypeName::Tables()) {
        // Rows are parsed at their first use, so loading a table does not reveal a bad cell.
        // AfterInitialize makes each row fail here, under the name of its table.
        EXPECT_NO_THROW(for (const auto& row : entry.table.Rows()) row->AfterInitialize()) << entry.name;
    }
    EXPECT_EQ(Qelt::Localization::LocalizationMgr::Get("LC_MENU_cancel_cap", "ChCfg"), "取消");
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(ShippedTables, TheRowsThatTheGameNeedsExist) {
    // Each table needs the ids from 1 to the given one without a gap.
    const std::pair<const char*, int> lastIds[] = {{"ArmyCfg", 5},          {"ArmyLvUpCfg", 199}, {"AudioCfg", 21},
                                                   {"CashCardCfg", 1},      {"ConfigCfg", 5},     {"JumpCfg", 2},
                                                   {"LevelRewardCfg", 500}, {"ShopCfg", 3}};
    for (const auto& [table, lastId] : lastIds) {
        for (int id = 1; id <= lastId; ++id) EXPECT_TRUE(CTypeName::GetCfg(table, id)) << table << " " << id;
    }
    EXPECT_GT(RowCount("FakeWarRewardCfg"), 0u);
    EXPECT_GT(RowCount("fightcardCfg"), 0u);
    EXPECT_EQ(RowCount("GoldCardCfg"), RowCount("fightcardCfg"));
    EXPECT_EQ(RowCount("FormationCfg"), 7u);
    // Follows a reference between two tables: the value in the spawn row must be the id of an
    // existing army.
    EXPECT_TRUE(Cfg::C::CArmyCfg::I(Cfg::C::CConfigCfg::I(Cfg::G::CConfigCfg::kSpawnRow)->K1()))
        << "the army that the player spawns";

    const auto front = Cfg::C::CFormationCfg::RawList().front();
    EXPECT_LE(std::max({front->K3(), front->K4(), front->K5()}), 1) << "the cells of a new player's armies";
}

TEST_F(ShippedTables, EveryKindCanBeMergedUpToTheHighestLevel) {
    // An id is 100000 + 1000 * kind + level, so kind 2 at level 3 is 102003. The loop ends at the
    // first kind without a level 1 row, and a new kind added to the table is thus covered without
    // a change here.
    for (int kind = 1; Cfg::C::CArmyCfg::I(100001 + 1000 * kind); ++kind) {
        for (int level = 1; level <= 200; ++level) {
            const auto army = Cfg::C::CArmyCfg::I(100000 + 1000 * kind + level);
            // The row must repeat the kind and level that its id encodes. The assertion stops at
            // the first mismatch.
            ASSERT_EQ(std::pair(army->ArmyType(), army->Quality()), std::pair(kind, level));
        }
    }
}

TEST_F(ShippedTables, EveryResultCodeOfTheServerHasAText) {
    for (const EnumTable::Member& code : DescribeEnum(cspb::ErrCodeSuccess).Members()) {
        // ErrCodeSuccess, for example, becomes LC_ERRCODE_success.
        const std::string key = Strings::ReplaceAll(Strings::ToLower(code.name), "errcode", "LC_ERRCODE_");
        // A lookup that gives LC_ followed by the key counts as a missing text.
        EXPECT_NE(Qelt::Localization::LocalizationMgr::Get(key), "LC_" + key);
    }
}

}  // namespace
