/*
 * Checks small helpers for the system version, error texts, server time and the performance
 * display, where each test sets the state that its helper reads.
 */
#include "app/utilities/GameServerTimeMgr.h"
#include "app/utilities/GameUtils.h"
#include "app/utilities/PerformMonitor.h"
#include "app/utilities/PlatformUtils.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/device/AndroidBridge.h"
#include "protocol/messages/ErrCode.h"
#include "tests/support/EngineTest.h"

namespace {

class AppUtilitiesTest : public EngineTest {};

TEST_F(AppUtilitiesTest, TheSystemVersionComesFromAndroidOrIsFixed) {
    // Answers one method by name and returns an empty value for the others.
    struct Phone : AndroidBridge {
        AndroidValue CallStatic(const std::string&, const std::string& method, const Arguments&) override {
            return method == "getVersionName" ? std::string("14") : AndroidValue();
        }
    };
    // Without this phone the query yields no version, so the fixed text is returned and the
    // failure is logged.
    EXPECT_EQ(PlatformUtils::GetOSVersion(), "1.0.0");
    EXPECT_TRUE(log.Contains("GetOSVersion error "));

    AndroidBridge::Replace(std::make_unique<Phone>());
    EXPECT_EQ(PlatformUtils::GetOSVersion(), "14");
}

TEST_F(AppUtilitiesTest, AnErrorCodeIsTranslatedByItsNameOrElseByItsNumber) {
    // Makes the result show the key that was looked up, so the test doesn't depend on a
    // translation.
    Qelt::Localization::LocalizationMgr::ShowLCKey = true;

    EXPECT_THAT(GameUtils::GetErrorCodeLocalization(cspb::ErrCodeSuccess), testing::EndsWith("LC_ERRCODE_success"));
    // No error code has this number, so the key is built from the number itself.
    EXPECT_EQ(GameUtils::GetErrorCodeLocalization(-77), "LC_-77");
}

TEST_F(AppUtilitiesTest, TheServerTimeDropsTheFractionOfItsDelay) {
    GameServerTimeMgr::SetTimeDiff(-500);
    GameServerTimeMgr::SetTimeDelay(20.9);

    // The delay of 20.9 is cut to 20, and -500 + 20 gives -480. Rounding would give -479.
    EXPECT_EQ(GameServerTimeMgr::Time() - GameServerTimeMgr::LocalTime(), -480);
}

TEST_F(AppUtilitiesTest, TheMonitorCountsTheFramesOfASecond) {
    const auto monitor = SceneObject::Create("Monitor")->AddComponent<PerformMonitor>();
    // Long enough for at least one full second to be counted.
    RunSeconds(2.5);

    // A second holds 60 or 61 frames, depending on where its limits fall between them. The missing
    // colon after uhs is part of the monitor's text.
    EXPECT_THAT(monitor->GetFPS(), testing::MatchesRegex("fps:6[01] mus:[0-9]{3,}M mhs:[0-9]{3,}M uhs[0-9]{3,}M"));
}

}  // namespace
