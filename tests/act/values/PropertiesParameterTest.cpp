/*
 * Looks up properties of an act that come from three places: fixed values, arguments passed from
 * outside as text, and dynamic entries. The fixture fills one act with all three kinds, and the
 * tests check which source wins, when the default is used and when an error is logged. Getters
 * that take an act behave differently from those that use CurrentRefActData.
 */
#include "act/values/PropertiesParameter.h"

#include <gmock/gmock.h>

#include "act/data/ActData.h"
#include "tests/support/LogRecorder.h"

namespace {

class ActProperties : public testing::Test {
protected:
    ActProperties() {
        act.StaticProperties["count"] = Qelt::MixedValue::New(3);
        // Each entry maps a property to an argument's key and its declared type, so two properties
        // can share one argument.
        act.ExternalProperties = {{"time", {"Delay", "float"}},
                                  {"label", {"Delay", "string"}},
                                  {"place", {"Where", "vector3"}},
                                  {"volume", {"Absent", "float"}}};
        act.DynamicProperties["damage"] = {"level * 2", "int"};
        para.CurrentRefActData = &act;
    }

    LogRecorder log;
    Qelt::ActData act{"ActEffect"};
    std::shared_ptr<Qelt::ExternalArgs> args =
        std::make_shared<Qelt::ExternalArgs>(Qelt::ExternalArgs{{"Delay", "1.5"}, {"Where", "1,2"}});
    Qelt::Act::PropertiesParameter para{args};
};

TEST_F(ActProperties, OnlyMissingPropertiesHaveTheirDefault) {
    EXPECT_EQ(para.GetProperty("count", 9), 3);
    EXPECT_EQ(para.GetProperty("unknown", 9), 9);
    EXPECT_EQ(para.TryGetProperty<int>("damage"), 0);
    // A dynamic property counts as present, so the result is 0 and not the default 9.
    EXPECT_EQ(para.GetProperty(&act, "damage", 9), 0);
    EXPECT_THAT(log.Messages(), testing::IsEmpty());
    // The property exists but holds an int, so asking for a float gives 0 with an error, again not
    // the default.
    EXPECT_EQ(para.GetProperty("count", 9.0f), 0);
    EXPECT_EQ(log.Errors().size(), 1u);
    EXPECT_THAT(para.GetKeys(), testing::ElementsAre("count", "damage", "label", "place", "time", "volume"));

    para.CurrentRefActData = nullptr;
    EXPECT_EQ(para.GetProperty("count", 9), 9);
    EXPECT_THAT(para.GetKeys(), testing::IsEmpty());
}

TEST_F(ActProperties, AnArgumentIsParsedAsTheRequestedType) {
    EXPECT_EQ(para.GetProperty("time", 0.0f), 1.5f);
    EXPECT_EQ(para.GetProperty<std::string>("label", ""), "1.5");
    (*args)["Absent"] = "0.5";
    // The argument was added after para was built and is still found, since both share one map.
    EXPECT_EQ(para.GetProperty("volume", 1.0f), 0.5f);
    EXPECT_THAT(log.Messages(), testing::IsEmpty());
}

TEST_F(ActProperties, AnEventsParameterReplacesTheArgumentExceptForGettersWithAnAct) {
    para.ExternalParameter["Delay"] = Qelt::MixedValue::New(4.0f);
    EXPECT_EQ(para.GetProperty("time", 0.0f), 4);
    // The event's value is a float and is returned as such, although the property is declared as a
    // string.
    EXPECT_EQ(para.GetProperty("label", 0.0f), 4);
    EXPECT_EQ(para.GetProperty(&act, "time", 0.0f), 1.5f);
}

TEST_F(ActProperties, AMissingOrInvalidArgumentReadsAsTheDefault) {
    EXPECT_EQ(para.GetProperty(&act, "volume", 1.0f), 1);
    // The argument "1,2" has one part too few for a vector3.
    EXPECT_EQ(para.GetProperty(&act, "place", Vector3::Up()), Vector3::Up());
    EXPECT_THAT(log.Messages(), testing::IsEmpty());

    // Without an act argument the same two failures are logged, so the check for silence has to
    // come before these calls.
    EXPECT_EQ(para.GetProperty("volume", 1.0f), 1);
    EXPECT_FALSE(para.TryGetProperty<Vector3>("place"));
    EXPECT_THAT(log.Errors(), testing::ElementsAre("外部属性 volume 没有得到真实输入, ad = ActEffect.",
                                                   "外部属性 place 解析失败，ov = 1,2, key = Where, ctype = vector3"));
}

}  // namespace
