/*
 * Parses typed values from text and compares them with the values expected, then covers type
 * changes, writing back to text and the map that holds such values. Most checks go through one
 * helper that unwraps the result, so refused texts are tested on FromString itself. Where silence
 * or an error matters, a LogRecorder is created first and its messages are compared at the end of
 * the step.
 */
#include "act/values/MixedValue.h"

#include <gmock/gmock.h>

#include "act/values/MixedValueMap.h"
#include "core/delimited/CsvReader.h"
#include "engine/maths/Quaternion.h"
#include "tests/support/LogRecorder.h"

namespace {

using Qelt::MixedValue;
using Qelt::TrackDirectionType;
using testing::ElementsAre;
using testing::IsEmpty;

template <class T>
T ParsedAs(std::string_view ctype, std::string_view text) {
    // T has to be the type that ctype produces, because a mismatch gives zero and a logged error
    // instead of a conversion.
    return MixedValue::FromString(text, ctype).value().GetValue<T>();
}

TEST(MixedValues, ReadsEachTypeFromItsText) {
    const LogRecorder log;
    EXPECT_TRUE(ParsedAs<bool>("bool", " TRUE "));
    EXPECT_FALSE(ParsedAs<bool>("bool", "1"));
    EXPECT_EQ(ParsedAs<int>("int", " -12 "), -12);
    EXPECT_EQ(ParsedAs<float>("float", "0.25"), 0.25f);
    EXPECT_EQ(ParsedAs<std::string>("string", " a;b "), " a;b ");
    EXPECT_EQ(ParsedAs<Vector2>("vector2", "1, 2"), (Vector2{1, 2}));
    // A part that is no number reads as 0, and parts after the third are ignored.
    EXPECT_EQ(ParsedAs<Vector3>("vector3", "1,x,3,4"), (Vector3{1, 0, 3}));
    EXPECT_TRUE(Identical(ParsedAs<Quaternion>("quaternion", "1,2,3,4"), Quaternion{1, 2, 3, 4}));
    EXPECT_EQ(ParsedAs<Color>("color_rgba", "1,0.5,0,0.25"), (Color{1, 0.5f, 0, 0.25f}));
    // Each channel is divided by 255, so 51 becomes 0.2.
    EXPECT_EQ(ParsedAs<Color>("color_rgba255", "255,0,51,0"), (Color{1, 0, 0.2f, 0}));
    // The fourth part is ignored here, and alpha is 1 even though the text says 0.
    EXPECT_EQ(ParsedAs<Color>("color_rgb255", "255,128,0,0"), (Color{1, 128 / 255.0f, 0, 1}));
    // Empty text still counts as one part, which reads as 0, so the array is not empty.
    EXPECT_THAT(ParsedAs<std::vector<int>>("int_array", ""), ElementsAre(0));
    EXPECT_THAT(ParsedAs<std::vector<std::string>>("string_array", "a;;b"), ElementsAre("a", "", "b"));
    EXPECT_THAT(ParsedAs<std::vector<float>>("float_array", "1.5;x"), ElementsAre(1.5f, 0));
    EXPECT_EQ(ParsedAs<TrackDirectionType>("track_dir", "TANGENT"), TrackDirectionType::Tangent);
    EXPECT_EQ(ParsedAs<TrackDirectionType>("track_dir", "target"), TrackDirectionType::Target);
    EXPECT_EQ(ParsedAs<TrackDirectionType>("track_dir", "2"), TrackDirectionType::Fixed);
    EXPECT_EQ(Qelt::CsvReader::FP_Int("41").GetValue<int>(), 41);
    EXPECT_THAT(log.Messages(), IsEmpty());
}

TEST(MixedValues, InvalidNumbersReadAsZero) {
    // A fraction is not cut to 1, and a number beyond 32 bits does not wrap.
    for (const char* text : {"", "x", "1.5", "99999999999"}) EXPECT_EQ(ParsedAs<int>("int", text), 0) << text;
    for (const char* text : {"", "1,5", "nan", "inf", "1e99"}) EXPECT_EQ(ParsedAs<float>("float", text), 0) << text;
}

TEST(MixedValues, TooFewPartsReturnNothingButAShortElementIsZeroAndLogged) {
    const LogRecorder log;
    const std::pair<const char*, const char*> shortTexts[] = {{"vector2", "1"},           {"vector3", "1,2"},
                                                              {"quaternion", "1,2,3"},    {"color_rgba", "1,2,3"},
                                                              {"color_rgba255", "1,2,3"}, {"color_rgb255", "1,2"}};
    for (const auto& [ctype, text] : shortTexts) EXPECT_FALSE(MixedValue::FromString(text, ctype)) << ctype;
    EXPECT_THAT(log.Messages(), IsEmpty());

    // The short second element becomes zero as a whole, not (4, 5, 0), and keeps its place so that
    // later elements keep their index.
    EXPECT_THAT(ParsedAs<std::vector<Vector3>>("vector3_array", "1,2,3;4,5;6,7,8"),
                ElementsAre(Vector3{1, 2, 3}, Vector3::Zero(), Vector3{6, 7, 8}));
    EXPECT_EQ(log.Count("'4,5'"), 1);
}

TEST(MixedValues, NeitherTypeNamesNorTypesAreConverted) {
    const LogRecorder log;
    EXPECT_FALSE(MixedValue::FromString("5", "Int"));
    MixedValue value = MixedValue::New(5);
    const MixedValue copy = value;
    EXPECT_EQ(value.GetValue<float>(), 0);
    EXPECT_THAT(log.Errors(),
                ElementsAre("[MixedValue] Act property type 'Int' not supported.", "MixedValue类型是int，期望float"));

    // Setting a value of another type changes the held type, while the copy made earlier keeps its
    // int.
    value.SetValue(1.5f);
    EXPECT_EQ(*value.GetValueType(), typeid(float));
    EXPECT_EQ(copy.GetValue<int>(), 5);
}

TEST(MixedValues, ReadsTheTextsThatItWrites) {
    const Vector3 vector{0.1f, -2, 30000};
    EXPECT_TRUE(Identical(ParsedAs<Vector3>("vector3", MixedValue::ToString(vector)), vector));
    // Colors are written on the 255 scale without rounding: 0.5 * 255 = 127.5.
    EXPECT_EQ(MixedValue::ToString(Color{1, 0.5f, 0, 1}), "255,127.5,0,255");
}

TEST(MixedValues, AMapReplacesPlainValuesButRejectsRepeatedMixedOnes) {
    Qelt::MixedValueMap map;
    map.SetValue("hits", 1);
    map.SetValue("name", MixedValue::New(std::string("Bonk")));
    map.SetValue("hits", 2);
    // The overload for plain values replaces an entry, but the one for a MixedValue throws if the
    // key exists and leaves the 2 in place.
    EXPECT_ANY_THROW(map.SetValue("hits", MixedValue::New(3)));

    EXPECT_THAT(std::vector(map.begin(), map.end()), ElementsAre(testing::Key("name"), testing::Key("hits")));
    EXPECT_EQ(map.TryGetValue<int>("hits"), 2);
    EXPECT_FALSE(map.HasValue<float>("hits"));
    // The map treats a value of another type as absent and returns the default.
    EXPECT_EQ(map.GetValue("hits", 7.0f), 7);
}

}  // namespace
