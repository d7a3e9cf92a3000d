/*
 * Turns posts into JSON and back through PostContentHelper and looks up enum members by name. The
 * round trip runs over the four kinds with media or user data and over a fifth, unknown one.
 * Broken input is counted through the error log, because reading reports it there and not by
 * throwing. The enum tests use Weather, whose members differ in whether they have a display name.
 */
#include <gmock/gmock.h>

#include "core/social/PostContentHelper.h"
#include "tests/support/LogRecorder.h"

namespace Qelt::Social {
namespace {

using Posts = PostContentHelper;
using testing::ElementsAre;

// A kind of content that the helper has no field for. It keeps only a view of the word, so the
// text must outlive the object; the tests pass literals.
struct PollContent : PostContentBase {
    explicit PollContent(std::string_view word) : word(word) {}
    PostContentAttribute Attribute() const override { return {word}; }
    std::string_view word;
};

// The values are out of order on purpose: GetValues has to sort them by value, -3, 2, 7. None of
// them is -1, the result of a failed parse.
DESCRIBED_ENUM(Weather, Storm = 7, Sun = -3, Fog = 2);

// The unnamed parameter only selects the overload for this enum. The array is static because the
// returned span refers to it after the call.
std::span<const NameAttribute<Weather>> NameAttributesOf(Weather) {
    static constexpr NameAttribute<Weather> kNames[] = {{Weather::Storm, "gale"}};
    return kNames;
}

TEST(PostContents, TheJsonHasAllKeysInOrder) {
    EXPECT_EQ(Posts::CreatePostContent(Posts::CreateTextContent(std::nullopt, std::nullopt), "mine"),
              R"({"contentTypeInString":"text","contentTypeInEnum":0,"meta":"mine",)"
              R"("textContent":{"content":"","contentTranslated":null},)"
              R"("imageContent":null,"audioContent":null,"videoContent":null,"userDefinedContent":null})");
}

TEST(PostContents, EachKindIsWrittenToItsOwnFieldAndReadBack) {
    const Translations german = Translations::value_type{{"de", "Hallo"}};
    const std::tuple<std::shared_ptr<PostContentBase>, int, std::string> cases[] = {
        {Posts::CreateImageContent("a.png", "Hi", german), 1,
         R"("imageContent":{"mediaUrl":"a.png","title":"Hi","titleTranslated":{"de":"Hallo"}})"},
        {Posts::CreateAudioContent("a.ogg", std::nullopt, "Hi", german), 2,
         R"("audioContent":{"mediaUrl":"a.ogg","mediaUrlTranslated":null,"content":"Hi","contentTranslated":{"de":"Hallo"}})"},
        {Posts::CreateVideoContent(""), 3, R"("videoContent":{"mediaUrl":""})"},
        {Posts::CreateUserDefinedContent("{}"), 4, R"("userDefinedContent":{"data":"{}"})"},
        {std::make_shared<PollContent>("poll"), -1, R"("meta":null,"textContent":null)"},
    };
    // Reading the JSON and writing it again must give the same text, which compares all fields at
    // once. The unknown kind survives this with -1 and null fields.
    for (const auto& [content, kind, field] : cases) {
        const std::string json = Posts::CreatePostContent(content, std::nullopt);
        EXPECT_THAT(json, testing::HasSubstr(field));
        const PostContent read = Posts::DeserializePostContent(json).value();
        EXPECT_EQ(static_cast<int>(read.contentTypeInEnum), kind);
        EXPECT_EQ(ToJson(read).ToString(), json);
    }
    EXPECT_THROW(Posts::CreatePostContent(nullptr, ""), std::invalid_argument);
    // The name "video" selects the video field, so an object of another class with that name fails
    // in the cast.
    EXPECT_THROW(Posts::CreatePostContent(std::make_shared<PollContent>("video"), ""), std::bad_cast);
}

TEST(PostContents, ReadingUsesTheNameOfTheKindAndLogsInvalidJson) {
    // The name wins over the number: "audio" gives 2 although the number says 0. Keys are matched
    // in any case but names exactly, so "Video" becomes -1. Without a name the number 3 is kept,
    // yet an error is logged.
    const std::tuple<const char*, std::optional<int>, int> kindAndErrorsByText[] = {
        {R"({"contentTypeInString":"audio","contentTypeInEnum":0,"newer":[1]})", 2, 0},
        {R"({"CONTENTTYPEINSTRING":"Video","contentTypeInEnum":2})", -1, 0},
        {R"({"contentTypeInEnum":3})", 3, 1},
        {R"({"contentTypeInString":"text","textContent":7})", std::nullopt, 1},
        {"null", std::nullopt, 1},
        {"{", std::nullopt, 1},
    };
    for (const auto& [text, kind, errors] : kindAndErrorsByText) {
        // A new recorder for each text keeps the errors of earlier texts out of the count.
        const LogRecorder log;
        const std::optional<PostContent> read = Posts::DeserializePostContent(text);
        EXPECT_EQ(read ? std::optional(static_cast<int>(read->contentTypeInEnum)) : std::nullopt, kind) << text;
        EXPECT_EQ(log.Count("Deserialize PostContent fail! error message is "), errors) << text;
    }
}

TEST(EnumNames, AMemberWithoutADisplayNameUsesItsOwnName) {
    EXPECT_THAT(Enum::GetValues<Weather>(), ElementsAre(Weather::Sun, Weather::Fog, Weather::Storm));
    EXPECT_EQ(EnumExtensions::ToName(HashAlgorithms::Sha256), "sha-256");
    EXPECT_EQ(Enum::ParseUsingNameAttrib<Weather>("gale"), Weather::Storm);
    EXPECT_EQ(Enum::ParseUsingNameAttrib<Weather>("Fog"), Weather::Fog);
    // Storm has the display name "gale", which replaces its own name, so "Storm" no longer parses.
    EXPECT_EQ(Enum::ParseUsingNameAttrib<Weather>("Storm"), static_cast<Weather>(-1));
    EXPECT_THROW(Enum::ParseUsingNameAttrib<Weather>(std::nullopt), std::invalid_argument);
    EXPECT_THAT([] { EnumExtensions::GetName(static_cast<HashAlgorithms>(9)); },
                testing::ThrowsMessage<std::invalid_argument>(testing::HasSubstr("Qelt.Social.HashAlgorithms.9")));
}

TEST(EnumNames, ASequenceIsConvertedLazily) {
    const std::vector<std::any> mixed{Weather::Fog, "rain"};
    auto walk = EnumExtensions::ToEnum<Weather>(mixed);
    // The wrong second element does no harm until it is read.
    EXPECT_EQ(walk[0], Weather::Fog);
    EXPECT_THROW(std::ignore = walk[1], std::bad_any_cast);
    // A sequence that already holds the enum is passed through without a copy, hence the same
    // address.
    EXPECT_EQ(EnumExtensions::ToEnum<Weather>(Enum::GetValues<Weather>()).data(), Enum::GetValues<Weather>().data());
}

}  // namespace
}  // namespace Qelt::Social
