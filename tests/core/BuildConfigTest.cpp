/*
 * Checks how a JSON file sets configuration keys and the fields of a struct. The tests declare a
 * key and switches of their own, load files and compare values, warnings and errors.
 */
#include "core/BuildConfig.h"

#include "tests/support/EngineTest.h"

namespace {

using testing::HasSubstr;
using BuildConfigTest = EngineTest;

struct TrialSwitches {
    static void Describe(Fields& fields) {
        fields.Field("trialFast", &TrialSwitches::fast);
        fields.Field("trialName", &TrialSwitches::name);
    }

    bool fast = false;
    std::string name = "default";
};

const ConfigKey<int> kTrialPort("trial_port", 80);
const ConfigFields<TrialSwitches> kTrialSwitches;

TEST_F(BuildConfigTest, DefaultsToTheDemo) {
    EXPECT_EQ(ConfigKeys::kBoot.Get(), "demo");
    EXPECT_EQ(kTrialPort.Get(), 80);

    // The file has no boot, yet its value changes from demo to live once a file is loaded.
    // trialName is missing too and keeps its default. The unknown typo gives a warning but does
    // not fail the load.
    ASSERT_TRUE(
        BuildConfig::Load(persistentFolder.Write("c.json", R"({"trial_port": 81, "trialFast": true, "typo": 1})")));
    TrialSwitches switches;
    kTrialSwitches.ApplyTo(switches);
    EXPECT_EQ(ConfigKeys::kBoot.Get(), "live");
    EXPECT_EQ(kTrialPort.Get(), 81);
    EXPECT_THAT(switches, testing::FieldsAre(true, "default"));
    EXPECT_THAT(log.Texts(LogLevel::Warning), testing::ElementsAre(HasSubstr("\"typo\"")));
}

TEST_F(BuildConfigTest, AnInvalidFileChangesNothingAndReportsItsError) {
    // In the last case trial_port is valid and trialFast is not, so the final check for 80 shows
    // that a file is applied as a whole or not at all.
    const std::pair<const char*, const char*> cases[] = {{"{\n\"boot\": }", "line 2"},
                                                         {"[]", "object"},
                                                         {R"({"boot": "fast"})", "\"boot\""},
                                                         {R"({"entrance_url": "ftp://x"})", "\"entrance_url\""},
                                                         {R"({"trial_port": "81"})", "\"trial_port\""},
                                                         {R"({"trial_port": 81, "trialFast": 1})", "\"trialFast\""}};
    for (const auto& [text, fault] : cases) {
        EXPECT_THAT(BuildConfig::Load(persistentFolder.Write("c.json", text)).Error(), HasSubstr(fault));
    }
    EXPECT_EQ(kTrialPort.Get(), 80);
}

}  // namespace
