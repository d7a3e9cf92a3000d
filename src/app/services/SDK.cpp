#include "app/services/SDK.h"

#include "app/login/PlatformInfo.h"
#include "app/services/SDKConfig.h"
#include "core/entrance/AppInfo.h"
#include "core/log/D.h"
#include "net/events/EventMgr.h"
#include "sdk/analytics/SDKAnalytics.h"
#include "sdk/dependencies/DependencyService.h"
#include "sdk/login/SDKAuth.h"
#include "sdk/push/SDKPush.h"

using Qelt::D;
using Qelt::SDKAnalytics;
using Qelt::SDKAuth;
using Qelt::SDKLogin;
using Qelt::SDKPush;
using Qelt::SDKResultCode;

namespace {

constexpr SDKAnalytics::Mode kAttribution = SDKAnalytics::Mode::Adjust;

std::optional<SDKLogin::Platform> PlatformOf(SDKLoginType type) {
    if (type < SDKLoginType::Facebook || type > SDKLoginType::WeiBo) return std::nullopt;
    return static_cast<SDKLogin::Platform>(type);
}

SDKLoginUserInfo CurrentAccount() {
    return {.Token = SDKLogin::Token(),
            .UserId = SDKLogin::UserId(),
            .UserName = SDKLogin::UserName(),
            .AvatarURL = SDKLogin::AvatarURL(),
            .ExpiresTime = SDKLogin::ExpiresTime(),
            .RefreshToken = SDKLogin::RefreshToken(),
            .Email = SDKLogin::Email(),
            .UserSex = SDKLogin::UserSex()};
}

/// Logs an error, or only a warning if the service does not exist on this platform.
void LogFailedStart(std::string_view line, const std::string& msg) {
    if (msg.ends_with(Qelt::kServiceNotAvailable) || msg == EnumName(Qelt::DependencyStatus::UnavilableMissing))
        D::Warning(line, msg);
    else
        D::Error(line, msg);
}

void WhenEventStreamStarted(SDKResultCode code, const std::string& msg, const std::any&) {
    if (code != SDKResultCode::OK) return D::Error("SDKAnalytics.Init Faild! err = {0}", msg);
    SDK::I().AddSessionCallbackParameter(PlatformInfo::I().GetUDID(), "");
}

void WhenLoginStarted(SDKResultCode code, const std::string& msg, const std::any&) {
    if (code != SDKResultCode::OK) LogFailedStart("SDKLogin Init Faild! e = {0}", msg);
}

void WhenPushStarted(SDKResultCode code, const std::string& msg, const std::any&) {
    if (code != SDKResultCode::OK) return LogFailedStart("SDKPush FM Init Faild! e = {0}", msg);
    const SDKPush::OnTokenReceived keepToken = Bind(&SDK::I(), &SDK::UpdateDeviceToken);
    SDKPush::RemoveTokenReceived(SDKPush::Mode::FM, keepToken);
    SDKPush::AddTokenReceived(SDKPush::Mode::FM, keepToken);
}

void ShowLogin(SDKLogin::Platform platform, SDK::LoginCallback callback, std::any userData) {
    const auto conclude = [callback, userData](SDKResultCode code, const std::string& msg, const std::any&) {
        if (code == SDKResultCode::OK) return callback(true, CurrentAccount(), userData);
        D::Error("SDKLogin.Login Faild! err = {0}", msg);
        callback(false, {.ExtraData = msg}, userData);
    };
    SDKAuth::Login(platform, conclude, /*force=*/false);
}

}  // namespace

void SDK::Init() {
    using Stream = SDKConfig::KinesisData;
    const char* clickStream = SDKConfig::IsDebug ? Stream::kinesisResourceDev : Stream::kinesisResource;
    SDKAnalytics::Init(SDKAnalytics::Mode::Kinesis, WhenEventStreamStarted,
                       {Stream::kinesisPoolId(), Stream::kinesisRegion, clickStream, SDKConfig::IsDebug});
    SDKAuth::Initalize(SDKLogin::Platform::Facebook, WhenLoginStarted, PlatformInfo::I().GetUDID(),
                       Qelt::AppInfo::ClientKey().value_or(""), SDKConfig::IsDebug);
    SDKPush::Init(SDKPush::Mode::FM, WhenPushStarted, "", "", SDKConfig::IsDebug);
}

void SDK::Login(SDKLoginType loginType, LoginCallback callback, std::any userData) {
    const auto platform = PlatformOf(loginType);
    if (!platform) {
        D::Error("SDK.Login loginType[%s] invalid .... ", loginType);
        return callback(false, {.ExtraData = "loginType invalid"}, userData);
    }
    const auto refreshed = [platform, callback, userData](SDKResultCode code, const std::string&, const std::any&) {
        if (code == SDKResultCode::OK) return callback(true, CurrentAccount(), userData);
        D::Error("SDKAuth.RefreshAccessToken Faild! Try Login!");
        ShowLogin(*platform, callback, userData);
    };
    SDKAuth::RefreshAccessToken(*platform, refreshed, /*force=*/false);
}

void SDK::Logout(SDKLoginType loginType, Callback<bool> callback) {
    const auto platform = PlatformOf(loginType);
    if (!platform) {
        D::Error("SDK.Logout loginType[%s] invalid .... ", loginType);
        return callback(false);
    }
    SDKLogin::Logout(*platform, [callback](SDKResultCode code, const std::string& msg, const std::any&) {
        if (code != SDKResultCode::OK) D::Error("SDKLogin.Logout Faild! err: " + msg);
        callback(code == SDKResultCode::OK);
    });
}

void SDK::AddSessionCallbackParameter(const std::string& open_udid, const std::string& user_id) {
    SDKAnalytics::AddSessionCallbackParameter(kAttribution, "open_udid", open_udid);
    if (!user_id.empty()) SDKAnalytics::AddSessionCallbackParameter(kAttribution, "user_id", user_id);
}

void SDK::TraceDNU() { SDKAnalytics::TraceEvent(kAttribution, SDKConfig::AdjustTraceEvent::DNU()); }
void SDK::TraceLogin() { SDKAnalytics::TraceEvent(kAttribution, SDKConfig::AdjustTraceEvent::Login()); }
void SDK::TracePurchase() { SDKAnalytics::TraceEvent(kAttribution, SDKConfig::AdjustTraceEvent::Purchase()); }

void SDK::UpdateDeviceToken(const std::any&, const Qelt::PushTokenReceivedEventArgs& args) {
    devicePushToken_ = args.Token;
    EventMgr::FireEvent(TEventType::SdkPushTokenRefresh, {devicePushToken_});
}
