/*
 * Covers JSON text in both directions and the mapping between JSON and described structs. The
 * first tests parse text and look at the printed form, line numbers and errors. The later ones
 * define small structs whose Describe functions list their fields, then send them through FromJson
 * and ToJson.
 */
#include "base/Json.h"

#include <gmock/gmock.h>

#include "base/Describe.h"

namespace {

using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

TEST(Json, KeepsOrderAndNumberTypes) {
    // The last number is 2^53 + 1, which a double cannot hold, so integers must be kept as
    // integers. Likewise 2.0 must not become 2.
    const std::string text = R"({"z":[1,2.0,-0.5,true,null],"a":"\"\n\u0001猴","big":9007199254740993})";
    EXPECT_EQ(Json::Parse(text)->ToString(), text);
    EXPECT_EQ(Json(0.1f).ToString(), "0.1");
}

TEST(Json, StoresTheLineOfEachValue) {
    const Json json = *Json::ParseHandwritten("{\n\"a\": 1\n, // why\n\"b\": [\n2]}");
    EXPECT_EQ(json["a"].Line(), 2);
    EXPECT_EQ(json["b"].AsArray()[0].Line(), 5);
    EXPECT_THAT(Json::ParseHandwritten("{\"a\": 1,\n\"a\": 2}").Error(), StartsWith("line 2: "));
    // The explicit length keeps the zero byte and the bracket after it. A plain literal would end
    // at the zero.
    EXPECT_THAT(Json::Parse(std::string("[\n\0]", 4)).Error(), StartsWith("line 2: "));
}

TEST(Json, DistinguishesMalformedTextFromWrongTypes) {
    for (const std::string& text : {std::string(), std::string("{\"a\":"), std::string("1 2"), std::string("1\0x", 3),
                                    std::string("1e999"), std::string(100000, '[')}) {
        EXPECT_FALSE(Json::Parse(text)) << text.substr(0, 20);
    }
    // Parse errors must not quote the input, which may hold private values.
    EXPECT_THAT(Json::Parse("{\"token\": \"secret").Error(), Not(HasSubstr("secret")));
    EXPECT_THROW(Json::Parse("{\"a\": 1.5}")->operator[]("a").AsInteger(), JsonTypeError);
    // A lookup that finds nothing gives null, and a lookup in null gives null again, so chains
    // need no checks.
    EXPECT_TRUE((*Json::Parse("[]"))["a"]["b"].IsNull());
}

DESCRIBED_ENUM(Weapon, Sword, Bow);

struct Soldier {
    uint8_t level = 1;
    Weapon weapon = Weapon::Sword;

    static void Describe(Fields& fields) {
        fields.Field("level", &Soldier::level);
        fields.Field("weapon", &Soldier::weapon);
    }
};

struct Captain : Soldier {
    std::vector<Soldier> men;

    static void Describe(Fields& fields) {
        // The base fields come first because the output follows the order of these calls.
        Soldier::Describe(fields);
        fields.Field("men", &Captain::men);
    }
};

TEST(Describe, ReadsAndWritesInheritedAndNestedFields) {
    const auto captain = FromJson<Captain>(*Json::Parse(R"({"level": 3, "men": [{"weapon": "Bow"}]})"));
    EXPECT_EQ(ToJson(*captain).ToString(), R"({"level":3,"weapon":"Sword","men":[{"level":1,"weapon":"Bow"}]})");
}

TEST(Describe, ReportsInvalidFields) {
    // 256 is one more than a uint8_t can hold and must be reported, not wrapped to 0.
    const std::pair<const char*, const char*> cases[] = {{R"({"level": 256})", "out of range"},
                                                         {R"({"weapon": "Axe"})", "no member \"Axe\""},
                                                         {R"({"men": [{"hat": 1}]})", "unknown field \"hat\""},
                                                         {"[]", "expected an object"}};
    for (const auto& [text, problem] : cases) {
        EXPECT_THAT(FromJson<Captain>(*Json::Parse(text)).Error(), HasSubstr(problem));
    }
}

}  // namespace
