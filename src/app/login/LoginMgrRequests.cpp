#include "app/login/LoginMgr.h"
#include "app/login/PlatformInfo.h"
#include "app/utilities/PlatformUtils.h"
#include "core/entrance/AppInfo.h"
#include "core/entrance/Entrance.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/device/Device.h"
#include "engine/loop/Time.h"
#include "foundation/utilities/PlatformUtility.h"
#include "net/utilities/NetUtils.h"
#include "sdk/analytics/SDKAnalytics.h"
#include "sdk/device/Foundation.h"

cspb::ClientInfo LoginMgr::GenerateClientInfo() {
    using namespace Qelt;
    const std::string language = Localization::LocalizationMgr::Language();
    PlatformInfo& device = PlatformInfo::I();
    return {.payType = "gplay",
            .openUDID = device.GetUDID(),
            .platform = platform,
            .bundleID = AppInfo::BundleID().value_or(""),
            .version = AppInfo::Version().value_or(""),
            .osVersion = PlatformUtils::GetOSVersion(),
            .deviceName = Zorv::Foundation::DeviceInfo(),
            .publisherChannel = publisherChannel,
            .localCountry = language,
            .localLanguage = language,
            .IP = Entrance::ClientIP(),
            .idfa = PlatformUtility::GetIDFA(),
            .idfv = PlatformUtility::GetIDFV(),
            .googleAid = device.GetGAID(),
            .androidID = device.GetAndroidID(),
            .deviceID = Device::UniqueId(),
            .macAddr = NetUtils::GetMacAddress(),
            .networkType = PlatformUtility::GetNetworkType(),
            .thirdPartDeviceID = SDKAnalytics::GetADID(SDKAnalytics::Mode::Adjust).value_or("")};
}

cspb::AuthReq LoginMgr::GetCachedAuthReq() const {
    return {.userType = loginData.logintype,
            .userName = loginData.passport,
            .password = loginData.password,
            .cInfo = GenerateClientInfo(),
            .signature = "TODO",  // The server expects exactly this text.
            .clientState = 1};
}

cspb::CharacterLoginReq LoginMgr::GetCachedLoginReq() const {
    return {.accessToken = loginData.accessToken,
            .name = loginData.username,
            .accountID = loginData.accountID,
            .serverID = loginData.serverid,
            .cInfo = GenerateClientInfo(),
            .playerID = loginData.playerid};
}

std::string LoginMgr::GetFirstName() {
    constexpr int64_t kTicksPerSecond = 10'000'000;
    constexpr int64_t kEightDigits = 100'000'000;
    return "monkey_" + std::to_string(Time::LocalTicks() / kTicksPerSecond % kEightDigits);
}
