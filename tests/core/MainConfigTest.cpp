/*
 * Checks how the build configuration overrides the switches that the scene gives to MainConfig,
 * and when saved settings are deleted around the use of a developer server. Start sets the
 * configuration before it builds the scene, so that the new component already finds it.
 */
#include "core/MainConfig.h"

#include "core/BuildConfig.h"
#include "core/resources/ResourceDict.h"
#include "engine/storage/Settings.h"
#include "tests/support/EngineTest.h"

namespace {

class MainConfigTest : public EngineTest {
protected:
    /// Creates the `MainConfig` with this build configuration.
    static Ref<MainConfig> Start(std::string_view configuration) {
        EXPECT_EQ(BuildConfig::Set(*Json::ParseHandwritten(configuration)).Error(), "");
        Build(R"({"name": "Config", "components": {"MainConfig": {"biLog": true, "isNoNet": true}}})");
        return MainConfig::I;
    }
};

TEST_F(MainConfigTest, TheBuildConfigurationOverridesTheScene) {
    const auto config = Start(R"({"isNoNet": false, "isOpenLog": false})");
    EXPECT_FALSE(config->isNoNet);
    EXPECT_TRUE(config->biLog);
    Log::Info("chatter");
    EXPECT_FALSE(log.Contains("chatter"));
}

TEST_F(MainConfigTest, RejectsSwitchesOfAnotherType) {
    for (const char* bad : {R"({"isNoNet": "yes"})", R"({"ConnectServerSetting": [{"servertPort": "a"}]})"})
        EXPECT_FALSE(BuildConfig::Set(*Json::ParseHandwritten(bad))) << bad;
}

TEST_F(MainConfigTest, SettingsAreDeletedBeforeAndAfterADeveloperServer) {
    Settings::SetInt("Real", 1);
    const auto server = Start(R"({"isConnectOtherServer": true, "ConnectServerSetting":
        [{"servertPort": 1}, {"servertPort": 2, "isSelect": true}]})")
                            ->GetCanCanConnectServer();
    EXPECT_EQ(server.value().servertPort, 2);
    EXPECT_FALSE(Settings::Has("Real"));

    // Set replaces the whole configuration, so this start has no developer server. It still
    // deletes what was saved while one was in use.
    Settings::SetInt("Trial", 1);
    EXPECT_FALSE(Start("{}")->GetCanCanConnectServer());
    EXPECT_FALSE(Settings::Has("Trial"));
}

// Asking for another server without listing one selects none, so the next start has nothing to
// clean up.
TEST_F(MainConfigTest, WithoutASelectedServerTheNextStartKeepsItsSettings) {
    EXPECT_FALSE(Start(R"({"isConnectOtherServer": true})")->GetCanCanConnectServer());
    Settings::SetInt("Real", 1);
    Start("{}")->GetCanCanConnectServer();
    EXPECT_TRUE(Settings::Has("Real"));
}

TEST(ResourceDictTest, NamesProxyAssetsOfKnownKinds) {
    // The folder is IconDi, so the path cannot be derived from the name of the enumerator.
    EXPECT_EQ(ResourceDict::GetProxyAssetPath(ProxyAssetType::IconBkg, 7), "Assets/Vt6/Res/Proxy/IconDi/7.prefab");
    EXPECT_ANY_THROW(ResourceDict::GetProxyAssetPath(static_cast<ProxyAssetType>(5), 7));
}

}  // namespace
