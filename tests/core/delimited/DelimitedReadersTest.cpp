/*
 * Checks two readers of delimited text: CsvReader splits lines at commas and finds columns by
 * title, while XsvReader splits at tabs, takes the cell types from the titles and finds rows by
 * their number.
 */
#include "core/delimited/CsvReader.h"
#include "core/delimited/XsvReader.h"
#include "engine/storage/Folders.h"
#include "tests/support/TablesTest.h"

namespace {

using Qelt::CsvReader;
using testing::ElementsAre;
using DelimitedReaders = TablesTest;

TEST_F(DelimitedReaders, CsvFieldsMayBeQuoted) {
    // An empty field between commas is kept, but a comma at the end adds none. A quote that is
    // never closed does not protect the comma after it.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {R"(x,"a,b",,"say ""hi"" twice")", {"x", "a,b", "", R"(say "hi" twice)"}},
        {"a,b,", {"a", "b"}},
        {R"(a""b)", {"a\1b"}},
        {R"("open,end)", {"open", "end"}},
        {R"("a"b)", {"a", "b"}},
    };
    for (const auto& [line, fields] : cases) EXPECT_EQ(CsvReader::ParseLine(line), fields) << line;
}

TEST_F(DelimitedReaders, CsvSkipsCommentsAndStopsAtTheEndMark) {
    // One # skips its line, while ## ends the table, so the row lost is not read.
    Ship({{"Prices", "# note\n\nname,,price\n*text,int\npan,,3\n## end\nlost,,4"}});
    const CsvReader reader("Assets/vt6/Vt6Demo/ResourceRoot/Config/Prices.tsv");

    EXPECT_EQ(reader.GetTitleIndex("price"), 2);
    EXPECT_EQ(reader.GetTitleIndex("Price"), -1);
    EXPECT_THAT(reader.Data, ElementsAre(ElementsAre("pan", "", "3")));
    EXPECT_ANY_THROW(CsvReader("Assets/Missing.csv"));
}

TEST_F(DelimitedReaders, XsvCellsHaveTheTypeOfTheirTitle) {
    const TemporaryFolder data;
    data.Write("units.xsv", "c_INT_id\tc_FLT_max_hp\tc_ARR_tags\tc_ODD_note\n7\t1.5\t[1]\t 3 ");
    Folders::SetData(data.Path());

    // The first column is the key and not part of the row. The cell under ODD stays text and keeps
    // its spaces.
    const XsvReader::Row row = XsvReader::Parse("units.xsv")[7];

    EXPECT_THAT(Json::Members(row.begin(), row.end()),
                ElementsAre(std::pair("max_hp", Json(1.5)), std::pair("tags", Json(Json::Array{1})),
                            std::pair("note", Json(" 3 "))));
    EXPECT_ANY_THROW(XsvReader::Parse("missing.xsv"));
}

TEST_F(DelimitedReaders, XsvStopsAtTheFirstInvalidLine) {
    const std::pair<const char*, const char*> cases[] = {{"1\t6", "[] [1]: add error"},
                                                         {"2\tx", R"([] hp: "x" parse error)"},
                                                         {"2\t3\t4", "more cells"},
                                                         {"", "not a number"}};
    for (const auto& [line, complaint] : cases) {
        // The line with 9 is valid but follows the bad one, so it must not be read and only row 1
        // remains.
        std::istringstream text(std::string("c_INT_id\tc_INT_hp\n1\t5\n") + line + "\n9\t9");
        log.Clear();
        EXPECT_EQ(XsvReader::Parse(text).Size(), 1u);
        EXPECT_TRUE(log.Contains(complaint)) << complaint;
    }
}

}  // namespace
