/*
 * Ships small tables written in the test and reads them through the row types and by name. A table
 * is split into rows when it is first used, and a row keeps its line as text until something asks
 * for its cells. Cells are separated by tabs, and the first line is a header that yields no row.
 * Several tests therefore depend on whether a read has already taken place.
 */
#include <ranges>

#include "foundation/config/CTypeName.h"
#include "foundation/config/rows/CArmyLvUpCfg.h"
#include "foundation/config/rows/CBulletCfg.h"
#include "foundation/config/rows/CEnCfg.h"
#include "foundation/config/rows/CFightcardCfg.h"
#include "tests/support/TablesTest.h"

namespace {

using Cfg::H::CTypeName;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Key;
using Levels = Cfg::C::CArmyLvUpCfg;
using ConfigTables = TablesTest;

TEST_F(ConfigTables, RowsKeepTheOrderOfTheFileAndTheFirstRowOfAnIdWins) {
    // Covers a byte order mark, three kinds of line end, a repeated id, a blank line, a fractional
    // id and a spare cell. The mark has its own literal because the digit 1 would otherwise extend
    // the last hex escape.
    Ship({{"ArmyLvUpCfg",
           "\xEF\xBB\xBF"
           "1\t1\r\n5\t50\r5\t51\n 7.9 \t70\tspare\n\n-3\t30"}});

    std::vector<std::pair<int, int>> idsAndLines;
    for (const auto& row : Levels::RawList()) idsAndLines.emplace_back(row->Id(), row->Idx());

    EXPECT_THAT(idsAndLines, ElementsAre(std::pair(5, 0), std::pair(7, 2), std::pair(-3, 4)));
    EXPECT_TRUE(std::ranges::equal(std::views::values(Levels::RawDict()), Levels::Is()));
    EXPECT_EQ(Levels::I(5)->Stage(), 50);
    EXPECT_EQ(Levels::I(7)->Stage(), 70);
    EXPECT_THROW(Levels::I(1)->Stage(), Cfg::MissingRowError);
}

TEST_F(ConfigTables, ARowIsParsedAtItsFirstUse) {
    Ship({{"fightcardCfg", "\n1\t2\t100\t[101001]\t[\"5\"]\n2\t3\t200\t[]\t[]"}});
    const auto row = Cfg::C::CFightcardCfg::I(1);
    EXPECT_THAT(row->Kvs(), IsEmpty());

    // Names are case-sensitive and the column is called id, so nothing is found. The call still
    // parses the row, which the keys below show.
    EXPECT_FALSE(row->Get("Id").has_value());

    EXPECT_THAT(row->Kvs(), ElementsAre(Key("Card1"), Key("Cost"), Key("Stage"), Key("Weights1"), Key("id")));
    EXPECT_THAT(row->Card1(), ElementsAre("101001"));
    // A parsed row gives up its text. The second row still has its own until LoadAllLine parses
    // what is left.
    EXPECT_FALSE(row->LineStr());
    EXPECT_TRUE(Cfg::C::CFightcardCfg::I(2)->LineStr());
    Cfg::C::CFightcardCfg::LoadAllLine();
    EXPECT_FALSE(Cfg::C::CFightcardCfg::I(2)->LineStr());
}

TEST_F(ConfigTables, ARowWithABadCellFailsAtEveryRead) {
    Ship({{"BulletCfg", "\n1\t\t2\t9\t0\t\t0"}});

    // Read twice, because a failed parse must not mark the row as done and hand out default values
    // the next time.
    for (int read = 0; read < 2; ++read) EXPECT_ANY_THROW(Cfg::C::CBulletCfg::I(1)->Style());
    EXPECT_THAT(Cfg::C::CBulletCfg::I(1)->Kvs(), ElementsAre(Key("id")));
}

TEST_F(ConfigTables, ATableThatCannotBeLoadedThrowsOnceAndIsThenEmpty) {
    struct Unlisted : Cfg::H::ICfg {};
    Ship({{"BulletCfg", ""}});

    // The table was not shipped. Only the first access reports that; later ones see an empty
    // table.
    EXPECT_ANY_THROW(Levels::I(1));
    EXPECT_THAT(Levels::RawList(), IsEmpty());
    EXPECT_ANY_THROW(Cfg::H::CH<Unlisted>::RawList());
    EXPECT_FALSE(Cfg::H::CH<Unlisted>::I(1));
    // A table that was shipped with empty text is no error, not even at first.
    EXPECT_THAT(Cfg::C::CBulletCfg::RawList(), IsEmpty());
}

TEST_F(ConfigTables, TheRowsOfALanguageAreNumberedByLine) {
    Ship({{"EnCfg", "Key\tValue\n42\tfirst\n42\tsecond"}});

    // The text 42 is no id here. Rows are numbered from 0, so both lines with the same key are
    // kept and 1 is the second.
    EXPECT_EQ(Cfg::C::CEnCfg::I(1)->Value(), "second");
    EXPECT_THAT(Cfg::C::CEnCfg::I(1)->Kvs(), ElementsAre(Key("Key"), Key("Value")));
    EXPECT_FALSE(Cfg::C::CEnCfg::I(42));
}

TEST_F(ConfigTables, AddedAndReplacedRowsAppearInAllLists) {
    Ship({{"ArmyLvUpCfg", "\n1\t10"}});
    const auto held = Levels::RawDict().begin()->second;
    // Reading a cell parses the row, so the replacement below also has to discard values already
    // parsed.
    EXPECT_EQ(held->Stage(), 10);

    Levels::Storage().AddLine("2\t20");
    // Passing its own index keeps the row at its place in the table.
    held->PreInitialize(held->Idx(), {"1", "11"});

    EXPECT_EQ(held->Stage(), 11);
    EXPECT_EQ(Levels::RawList().at(1)->Stage(), 20);
    EXPECT_TRUE(Levels::Im().Contains(2));
}

TEST_F(ConfigTables, ATableIsFoundByName) {
    Ship({{"fightcardCfg", "\n12\t2\t100\t[]\t[]"}});

    // Compares addresses: both ways must lead to the same row object, not to equal copies.
    EXPECT_EQ(&*CTypeName::GetCfg("fightcardCfg", 12), &*Cfg::C::CFightcardCfg::I(12));
    EXPECT_EQ(std::any_cast<int>(CTypeName::GetCfg("fightcardCfg", " 12", "Cost")), 100);
    EXPECT_FALSE(CTypeName::GetCfg("fightcardCfg", 13, "Cost").has_value());
    EXPECT_FALSE(CTypeName::GetCfg("FightcardCfg", 12));
    // An id given as text may have a leading space but must be a whole number. Unlike the id cell
    // of a row, it is not cut.
    EXPECT_THROW(CTypeName::GetCfg("fightcardCfg", "12.0"), std::invalid_argument);
}

}  // namespace
