#pragma once

#include <string>
#include <string_view>

#include "base/Enum.h"

/// The providers of outside accounts.
DESCRIBED_ENUM(SDKLoginType, Unknown, Facebook, GooglePlay, GooglePlus, WeiXin, QQ, WeiBo);

/// The game server's names for the kinds of login.
class LoginAuthType {
public:
    static constexpr const char* Anonymous = "anonymous";
    static constexpr const char* Facebook = "facebook";
    static constexpr const char* GooglePlay = "googleplay";
    static constexpr const char* GooglePlus = "googleplus";
    static constexpr const char* WeiXin = "openweixin";
    static constexpr const char* QQ = "qq";
    static constexpr const char* WeiBo = "weibo";
    static constexpr const char* GameCenter = "gamecenter";

    /// Returns `Unknown` if this kind of login has no provider.
    static SDKLoginType GetSDKLoginType(std::string_view authType);
    /// Returns `Anonymous` for `Unknown`.
    static std::string GetAuthType(SDKLoginType type);
};
