/*
 * Checks text look-up by key and language, the label that shows such texts, the wording of
 * durations and the JSON form of a dictionary. The look-up tests ship small tab-separated tables,
 * one for each language, and read them through the static members of LocalizationMgr. Its current
 * language, its LanguageID and the stored settings are shared state that the tests change step by
 * step, so the order of calls within a test matters.
 */
#include "core/localization/LocalizationMgr.h"

#include "core/localization/LocalizationAsset.h"
#include "core/localization/TimeTexts.h"
#include "engine/storage/Settings.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/TablesTest.h"
#include "ui/widgets/text/QeltText.h"

namespace {

using Qelt::Localization::LocalizationMgr;
using testing::ElementsAre;

struct Localization : TablesTest {
    void ShipBothLanguages() {
        // The first line of a table is a header and yields no key. The other keys are stored with
        // LC_ in front, even one that already starts with it, so LC_title becomes LC_LC_title. A
        // third column is ignored.
        Ship({{"EnCfg", "head\tline\ngreet\tHi {0}\tspare\r\nLC_title\t Two\\nlines\nempty\t\n"},
              {"ChCfg", "Key\tValue\ngreet\t你好{1}\nonly\t唯一"}});
    }
};

TEST_F(Localization, AKeyWithoutATextReturnsItsStoredKey) {
    ShipBothLanguages();
    // Get puts LC_ before the key and returns the result if it finds no text. So "title" asks for
    // LC_title, which is absent because that row is stored as LC_LC_title. An empty text counts as
    // none, though its key is still listed below.
    const std::pair<const char*, const char*> cases[] = {{"greet", "Hi {0}"},
                                                         {"LC_greet", "LC_LC_greet"},
                                                         {"LC_title", " Two\\nlines"},
                                                         {"title", "LC_title"},
                                                         {"empty", "LC_empty"},
                                                         {"head", "LC_head"},
                                                         {"", ""}};
    for (const auto& [key, text] : cases) EXPECT_EQ(LocalizationMgr::Get(key), text);

    EXPECT_EQ(LocalizationMgr::Get("only", "ChCfg"), "唯一");
    EXPECT_EQ(LocalizationMgr::Get("greet", "FrCfg"), "LC_greet");
    EXPECT_THAT(LocalizationMgr::GetAllLocaleKeys(), ElementsAre("LC_greet", "LC_LC_title", "LC_empty"));
}

TEST_F(Localization, ALookUpBeforeTheBundleTableIsLoadedDoesNotCacheAFailure) {
    EXPECT_EQ(LocalizationMgr::Get("greet"), "LC_greet");
    ShipBothLanguages();
    EXPECT_EQ(LocalizationMgr::Get("greet"), "Hi {0}");
}

TEST_F(Localization, InitReadsTheSettings) {
    ShipBothLanguages();
    LocalizationMgr::SetLocalizationLanguage("ChCfg");
    // This leaves the stored choice alone, so Init can only return to ChCfg by reading the
    // setting.
    LocalizationMgr::SetCurrentLanguage("EnCfg");

    LocalizationMgr::Init();
    EXPECT_EQ(LocalizationMgr::Get("only"), "唯一");
    EXPECT_EQ(Settings::GetString("LOCALIZATION_LANGUAGE_PLAYER_SETTING"), "ChCfg");

    Settings::SetInt("ShowLCKey", 1);
    LocalizationMgr::Init();
    EXPECT_EQ(LocalizationMgr::Get("only"), "LC_only");
}

TEST_F(Localization, AFormatErrorIsLoggedAndReturnsTheKey) {
    ShipBothLanguages();
    EXPECT_EQ(LocalizationMgr::Format("greet", 1), "Hi 1");

    LocalizationMgr::SetCurrentLanguage("ChCfg");
    // The Chinese text asks for {1}, but a single argument fills only {0}. The key comes back as
    // it was passed, without LC_.
    EXPECT_EQ(LocalizationMgr::Format("greet", 1), "greet");
    EXPECT_TRUE(log.Contains("Failed format. key:greet, args.Length = 1. "));
}

TEST_F(Localization, TheLanguageIndexIsIndependentOfTheCurrentLanguage) {
    ShipBothLanguages();
    EXPECT_FALSE(LocalizationMgr::HasKey("LC_only"));
    EXPECT_TRUE(LocalizationMgr::HasKey("LC_only", 1));

    LocalizationMgr::LanguageID = 1;
    // Index 0 acts like the default argument and follows LanguageID, so it now finds a key that
    // only ChCfg has.
    EXPECT_TRUE(LocalizationMgr::HasKey("LC_only", 0));
    EXPECT_EQ(LocalizationMgr::Language(), "CHCFG");
    EXPECT_EQ(LocalizationMgr::Get("only"), "LC_only");

    LocalizationMgr::LanguageID = std::size(LocalizationMgr::Languages);
    EXPECT_FALSE(LocalizationMgr::HasKey("LC_greet"));
    EXPECT_EQ(LocalizationMgr::Language(), "");
}

TEST_F(Localization, AnInvalidLineAffectsNoOtherText) {
    // The header line is empty here. Of the two rows for "a" the first one counts.
    Ship({{"EnCfg", "\na\t1\nno tab\n\na\t2\nb\t3\n\n"}});
    EXPECT_EQ(LocalizationMgr::Get("a"), "1");
    EXPECT_EQ(LocalizationMgr::Get("b"), "3");
}

TEST_F(Localization, ALabelLooksUpOnlyKeysWithThePrefix) {
    ShipBothLanguages();
    const auto label =
        Build(R"({"components": {"QeltText": {"m_Key": "LC_title"}}})")->GetComponent<Qelt::UI::QeltText>();
    EXPECT_EQ(label->GetText(), " Two\nlines");
    label->SetKey("greet");
    EXPECT_EQ(label->GetText(), "greet");
}

TEST_F(Localization, FormatsDurations) {
    using namespace Qelt::SCommon;
    LoadShippedBundles();
    EXPECT_EQ(Seconds2HMS(3725), "1:02:05");
    // Only the low 32 bits count, which leaves 90000 seconds or 25 hours, and the hours wrap at 24
    // to give 1. With all 64 bits the result would be 7:28:16.
    EXPECT_EQ(Seconds2HMS((int64_t{1} << 32) + 90000), "1:00:00");
    EXPECT_EQ(Seconds2DH(3600), "1h 0m");
    EXPECT_EQ(Seconds2DH(90061), "1d 1h");
    EXPECT_EQ(Seconds2DHM(3725), "1h 2m 5s");
    EXPECT_EQ(Seconds2DHM(90061), "1d 1h 1m");
    EXPECT_EQ(FormatTimeString(90061), "01<size= 16>d</size>01<size= 16>h</size>");
    // Units that are zero are skipped, so seconds can directly follow days.
    EXPECT_EQ(FormatTimeString(86401), "01<size= 16>d</size>01<size= 16>s</size>");
    EXPECT_EQ(FormatTimeString(59.9f), "59<size= 16>s</size>");
    for (const float none : {0.9f, -5.f, NAN}) EXPECT_EQ(FormatTimeString(none), "");
}

TEST(SerializableDictionaryTest, IsStoredAsTwoLists) {
    using Dictionary = Qelt::Localization::LocalizationAsset::LocalizationDictionary;
    const auto read = [](std::string_view json) { return FromJson<Dictionary>(*Json::Parse(json)); };

    // The longer list is cut to the shorter one, so "c" is dropped, and the order of the keys is
    // kept. A repeated key makes the whole read fail.
    EXPECT_EQ(ToJson(*read(R"({"keys": ["b", "a", "c"], "values": ["1", "2"]})")).ToString(),
              R"({"keys":["b","a"],"values":["1","2"]})");
    EXPECT_FALSE(read(R"({"keys": ["a", "a"], "values": ["1", "2"]})"));
}

}  // namespace
