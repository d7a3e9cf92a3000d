#pragma once

#include <any>
#include <vector>

#include "app/login/LoginAuthType.h"
#include "engine/object/Callback.h"
#include "foundation/singletons/Ins.h"

namespace Qelt {
struct PushTokenReceivedEventArgs;
}

/// The outcome of a login with an outside account. After a failure there is only `ExtraData`, the reason.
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

/// The game's way to the platform services: outside accounts, push, attribution and the analytics streams.
class SDK : public THelper::Ins<SDK> {
public:
    using LoginCallback = Callback<bool /*ok*/, const SDKLoginUserInfo&, const std::any& /*userData*/>;
    using Arguments = std::vector<std::string>;

    /// Starts the event stream, the authorisation and push. It waits for none of them; a failed start is logged.
    void Init();

    /// Uses the stored login if it can be refreshed, else asks the player once. It may answer inside this call.
    void Login(SDKLoginType loginType, LoginCallback callback, std::any userData = {});
    void Logout(SDKLoginType loginType, Callback<bool> callback);

    // For the attribution service.
    /// An empty `user_id` is left out.
    void AddSessionCallbackParameter(const std::string& open_udid, const std::string& user_id);
    void TraceDNU();
    void TraceLogin();
    void TracePurchase();

    /// Puts a record into the stream of clicks. It has room for five `args`.
    void TraceEvent(const std::string& controlID, const std::string& fromPageID, const std::string& toPageID,
                    const std::string& responseTime, const std::string& responseStatus, const Arguments& args);
    /// Puts a record into the stream of the first-time experience. It has room for five `args`.
    void TraceFTEEvent(const std::string& taskId, const std::string& taskType, const Arguments& args);
    /// Puts a record into the stream of the game's events.
    void TraceEventEvent(const std::string& event_name, const std::string& event_paramter);

    /// Keeps the token and fires `SdkPushTokenRefresh` with it.
    void UpdateDeviceToken(const std::any& sender, const Qelt::PushTokenReceivedEventArgs& args);
    const std::string& DevicePushToken() const { return devicePushToken_; }

private:
    std::string devicePushToken_;
};
