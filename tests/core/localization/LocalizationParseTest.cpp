/*
 * Checks how a JSON description becomes a finished text: keys looked up in a table, nested
 * arguments, numbers written for a language, and values supplied by registered functions. The
 * fixture ships its tables before each test. Parse hands back a source it cannot process as it
 * was, so the tests recognise a failure by comparing the result with the input.
 */
#include "core/localization/LocalizationParse.h"

#include "tests/support/TablesTest.h"

namespace {

using Qelt::Localization::LocalizationMgr;
using LocalizationParse = LocalizationMgr::LocalizationParse;

struct ComposedTexts : TablesTest {
    ComposedTexts() {
        Ship({{"EnCfg", "\ngreet\tHi {0}\nname\tPan\ntwice\t{0}{0}{0}{0}"}, {"ChCfg", "\ngreet\t你好{0}"}});
    }

    static std::string Nested(std::string_view key, int depth) {
        // Depth counts the objects, including the innermost plain one, so depth 2 is one "lc"
        // object around "x". Doubled braces in the pattern below come out as single ones.
        if (depth == 1) return R"({"typ":"plain","txt":"x"})";
        return Format(R"({{"typ":"lc","txt":"{0}","args":[{1}]}})", key, Nested(key, depth - 1));
    }
};

TEST_F(ComposedTexts, LooksUpKeysAndNestedArguments) {
    // Without "args" the text is not formatted and keeps its {0}. An argument with an empty type
    // empties the whole result, not just its own place.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"typ":"lc","txt":"greet"})", "Hi {0}"},
        {R"({"typ":"lc","txt":"greet","args":[{"typ":"lc","txt":"name"}]})", "Hi Pan"},
        {R"({"typ":"lc","txt":"none","args":[]})", "LC_none"},
        {R"({"typ":"lc","txt":"greet","args":[{"typ":""}]})", ""},
        {R"({"typ":"var","txt":"abc"})", "abc"},
        {R"({"typ":5})", ""},
    };
    for (const auto& [source, text] : cases) EXPECT_EQ(LocalizationMgr::GetText(source), text) << source;
    EXPECT_EQ(LocalizationMgr::Parse(Nested("greet", 2), "ChCfg"), "你好x");
}

TEST_F(ComposedTexts, NumbersFollowTheLanguageCode) {
    // Columns are language, type, value, precision and result. Units start above 1000, so 1000
    // stays plain and 1001 becomes 1.00 K. The unit is chosen before rounding, which is why 999999
    // gives 1000.00 K. Negative values get no unit. In the last row 987654 is divided by 10,000
    // and rounded to 98.77.
    const std::array<const char*, 5> cases[] = {
        {"en", "int", "-654321", "0", "-654,321"},
        {"en", "int", "2.5", "0", "2"},
        {"cn", "int", R"("987654321")", "0", "9 8765 4321"},
        {"EnCfg", "int", "7654321", "0", "7654321"},
        {"en", "float", "4321.5", "2", "4,321.50"},
        {"en", "float", "4321.75", "0", "4,322"},
        {"en", "percent", "0.5", "1", "50.0%"},
        {"EnCfg", "percent", "0.5", "1", "50.0"},
        {"en", "int_unit", "1000", "2", "1000.00"},
        {"en", "int_unit", "1001", "2", "1.00 K"},
        {"en", "int_unit", "999999", "2", "1000.00 K"},
        {"en", "int_unit", "-5000", "0", "-5000"},
        {"de", "int_unit", "2345678901234567", "0", "2346 Bio."},
        {"cn", "int_unit", "987654321", "2", "9.88 亿"},
        {"cn", "int_unit", "2345678901234", "2", "2.35 兆"},
        {"en", "int_no_comma", "7654321", "0", "7654321"},
        {"en", "float_no_comma", "987654", "2", "98.77"},
    };
    for (const auto& [language, type, value, precision, text] : cases) {
        LocalizationMgr::SetCurrentLanguage(language);
        EXPECT_EQ(
            LocalizationMgr::Parse(Format(R"({{"typ":"{0}","val":{1},"precision":{2}}})", type, value, precision)),
            text);
    }
    // Reversal works on whole characters; reversing the bytes would break the three-byte 万 in
    // UTF-8.
    EXPECT_EQ(LocalizationParse::Reverse("a万b"), "b万a");
}

TEST_F(ComposedTexts, InvalidOrTooLargeTextsAreReturnedUnchanged) {
    // One bad argument rejects the whole text. An empty "args" fails because {0} then has no
    // value. "twice" repeats its argument four times, so depth 9 would give 4^8 = 65,536
    // characters from a short source.
    const std::string cases[] = {
        "title",
        "[]",
        "{}",
        R"({"typ":"unknown"})",
        R"({"typ":"plain","txt":5})",
        R"({"typ":"lc","txt":"greet","args":[]})",
        R"({"typ":"lc","txt":"greet","args":[{"txt":"x"}]})",
        R"({"typ":"int_unit","val":5432,"precision":2})",
        R"({"typ":"int","val":1e30})",
        R"({"typ":"float","val":1e300,"precision":2})",
        R"({"typ":"float","val":1,"precision":-1})",
        R"({"typ":"float","val":1,"precision":21})",
        R"({"typ":"lc","txt":"{0,999999}","args":[{"typ":"int","val":1}]})",
        Nested("greet", LocalizationParse::kDeepestNesting + 1),
        Nested("twice", 9),
    };
    for (const std::string& source : cases) EXPECT_EQ(LocalizationMgr::Parse(source), source);
    EXPECT_THAT(LocalizationMgr::Parse(Nested("greet", LocalizationParse::kDeepestNesting)), testing::EndsWith("Hi x"));
}

TEST_F(ComposedTexts, FunctionsDecideWhetherTheirValuesAreCached) {
    int calls = 0;
    for (const std::string cached : {"true", "false"}) {
        // The second element of the result says whether the first may be kept. "true" therefore
        // runs once and gives 1 twice, while "false" runs on both calls and gives 2 and 3. An
        // unregistered name returns itself.
        LocalizationMgr::RegisterFunction(cached, [&calls, cached] { return std::vector{ToText(++calls), cached}; });
    }
    std::string values;
    for (const char* name : {"true", "true", "false", "false", "none"})
        values += LocalizationParse::GetGlobalValue(name);

    EXPECT_EQ(values, "1123none");
    EXPECT_ANY_THROW(LocalizationMgr::RegisterFunction("true", [] { return std::vector<std::string>(); }));
    LocalizationMgr::RegisterFunction("empty", nullptr);
    EXPECT_EQ(log.Errors().size(), 2u);
}

}  // namespace
