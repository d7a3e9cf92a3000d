#pragma once

#include <string>
#include <string_view>

#include "base/Enum.h"

/// The providers of outside accounts.
DESCRIBED_ENUM(SDKLoginType, Unknown, Facebook, GooglePlay, GooglePlus, WeiXin, QQ, WeiBo);

/// The kinds of login, as the game server names them.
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

    /// `Unknown` for a kind that has no provider.
    static SDKLoginType GetSDKLoginType(std::string_view authType);
    /// `Anonymous` for what is no provider.
    static std::string GetAuthType(SDKLoginType type);
};
