#pragma once

#include <any>
#include <vector>

#include "app/login/LoginAuthType.h"
#include "engine/object/Callback.h"
#include "foundation/singletons/Ins.h"

namespace Qelt {
struct PushTokenReceivedEventArgs;
}

/// The account of a successful login with a provider. After a failure, only `ExtraData` is set, with the reason.
struct SDKLoginUserInfo {
    std::string Token;
    std::string UserId;
    std::string UserName;
    std::string AvatarURL;
    std::string ExtraData;
    std::string ExpiresTime;
    std::string RefreshToken;
    std::string Email;
    std::string UserSex;
};

/// The game's interface to outside services: login with other accounts, push messages, attribution and analytics.
class SDK : public THelper::Ins<SDK> {
public:
    using LoginCallback = Callback<bool /*ok*/, const SDKLoginUserInfo&, const std::any& /*userData*/>;
    using Arguments = std::vector<std::string>;

    /// Starts analytics, provider logins and push, without waiting for them. Logs each start that fails.
    void Init();

    /// Refreshes the stored login or, if that fails, asks the player to log in. `callback` may be called during this
    /// call.
    void Login(SDKLoginType loginType, LoginCallback callback, std::any userData = {});
    void Logout(SDKLoginType loginType, Callback<bool> callback);

    // The next four functions report to the attribution service, which detects the advert that led to an installation.

    /// Adds `user_id` only if it is not empty.
    void AddSessionCallbackParameter(const std::string& open_udid, const std::string& user_id);
    void TraceDNU();
    void TraceLogin();
    void TracePurchase();

    /// Sends a record to the stream of clicks. Only the first five `args` are sent.
    void TraceEvent(const std::string& controlID, const std::string& fromPageID, const std::string& toPageID,
                    const std::string& responseTime, const std::string& responseStatus, const Arguments& args);
    /// Sends a record to the stream of loading and tutorial steps. Only the first five `args` are sent.
    void TraceFTEEvent(const std::string& taskId, const std::string& taskType, const Arguments& args);
    /// Sends a record to the stream of game events.
    void TraceEventEvent(const std::string& event_name, const std::string& event_paramter);

    /// Stores the token and fires `SdkPushTokenRefresh` with it.
    void UpdateDeviceToken(const std::any& sender, const Qelt::PushTokenReceivedEventArgs& args);
    const std::string& DevicePushToken() const { return devicePushToken_; }

private:
    std::string devicePushToken_;
};
