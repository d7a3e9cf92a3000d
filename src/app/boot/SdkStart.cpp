/*
 * Stores missing device identifiers, then brings up the name service, the SDK manager and the
 * analytics providers from the app's info and the build configuration. `VarifyIdentifiers` may
 * return before the advertising id is known, because the platform answers through a callback.
 * `InitializeSDK` runs its steps inside one `Guard`, so a step that throws also ends the steps
 * behind it.
 */
#include "app/boot/SdkStart.h"

#include "base/Guard.h"
#include "core/BuildConfig.h"
#include "core/entrance/AppInfo.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Settings.h"
#include "sdk/analytics/SDKAnalytics.h"
#include "sdk/device/ZorvOpenUDID.h"
#include "sdk/modules/SDKMgr.h"
#include "sdk/names/Names.h"

namespace {

using Qelt::AppInfo;
using Qelt::SDKAnalytics;
using Zorv::ZorvOpenUDID;

// Accepts exactly four numbers, each from 0 to 4294967295. One entry of -1 or 4294967296 fails the
// whole list, because the numbers are read as signed 64 bits and so can lie outside the range.
Status AppSecretRule(const std::vector<int64_t>& numbers) {
    const bool fit = std::ranges::all_of(numbers, std::in_range<uint32_t, int64_t>);
    return numbers.size() == 4 && fit ? Status() : Failure{"it must be four unsigned numbers of 32 bits"};
}

const ConfigKey<std::string> kAttributionToken("attribution_app_token", "mustertoken0");
const ConfigKey<std::vector<int64_t>> kAttributionSecret("attribution_app_secret", {0, 0, 0, 0}, AppSecretRule);
const ConfigKey<std::string> kCrashReportId("crash_report_app_id", "0000000000");

void VarifyAdvertisingID(Callback<const AdvertisingId&> onAnswer) {
    if (!Settings::GetString(ZorvOpenUDID::KEY_ADID).empty()) return;
    Device::RequestAdvertisingId([onAnswer](const AdvertisingId& answer) {
        onAnswer(answer);
        // Only a successful answer is stored. After an error the setting stays empty, so the next
        // call asks the platform again.
        if (answer.error.empty()) Settings::SetString(ZorvOpenUDID::KEY_ADID, answer.id);
    });
}

void StartNameService() {
    const std::string gameID = AppInfo::GameID().value_or("");
    const std::string version = AppInfo::Version().value_or("");
    // `GetEnv` returns a plain number, which is cast back to the enum here. A missing environment
    // becomes an empty text and therefore `dev`. For the game "vt6" in version "1.2", the fourth
    // argument is "vt6:1.2".
    const auto env = static_cast<Zorv::Names::Env>(SdkStart::GetEnv(AppInfo::Env().value_or("")));
    Zorv::Names::Init(gameID, version, env, gameID + ":" + version, "game:mygame",
                      Folders::Persistent().string() + "/Names/");
}

void StartProviders(SdkStart::Providers providers) {
    using Mode = SDKAnalytics::Mode;
    // The provider gets the secret as texts, with "1" in front of the configured numbers: 5, 6, 7,
    // 8 become "1", "5", "6", "7", "8". The order of the numbers must be kept.
    std::vector<std::string> secret{"1"};
    for (const int64_t number : kAttributionSecret.Get()) secret.push_back(std::to_string(number));

    const bool debugMode = providers.debugMode;
    SDKAnalytics::Init(Mode::Adjust, providers.attributionStarted,
                       {.first = kAttributionToken.Get(), .debugMode = debugMode, .extraInitArgs = secret});
    SDKAnalytics::Init(Mode::Facebook, {}, {.debugMode = debugMode});
    SDKAnalytics::Init(Mode::Firebase, {}, {.debugMode = debugMode});
    if (providers.crashReports) SDKAnalytics::Init(Mode::Bugly, {}, {.first = kCrashReportId.Get()});
}

}  // namespace

void SdkStart::VarifyIdentifiers(Callback<const AdvertisingId&> onAdvertisingId) {
    VarifyAdvertisingID(std::move(onAdvertisingId));
    ZorvOpenUDID::VarifyGoogleAID();
    ZorvOpenUDID::VarifyGUID();
    ZorvOpenUDID::VarifyAndroidID();
}

void SdkStart::InitializeSDK(Providers providers) {
    Guard([&] {
        StartNameService();
        Qelt::SDKMgr::Init();
        StartProviders(providers);
    });
}

int SdkStart::GetEnv(std::string_view env) {
    using Env = Zorv::Names::Env;
    return static_cast<int>(EnumByName<Env>(env).value_or(Env::dev));
}
