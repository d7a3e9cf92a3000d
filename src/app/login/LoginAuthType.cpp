/*
 * Translates between providers and the server's names for them by searching one table in either
 * direction.
 */
#include "app/login/LoginAuthType.h"

#include <algorithm>

namespace {

struct Provider {
    SDKLoginType type;
    std::string_view authType;
};

// Each provider and each name occurs once, so both searches have at most one match. `gamecenter`
// and `anonymous` have no row and therefore give `Unknown`, which in turn gives `anonymous`.
constexpr Provider kProviders[] = {
    {SDKLoginType::Facebook, LoginAuthType::Facebook},
    {SDKLoginType::GooglePlay, LoginAuthType::GooglePlay},
    {SDKLoginType::GooglePlus, LoginAuthType::GooglePlus},
    {SDKLoginType::WeiXin, LoginAuthType::WeiXin},
    {SDKLoginType::QQ, LoginAuthType::QQ},
    {SDKLoginType::WeiBo, LoginAuthType::WeiBo},
};

}  // namespace

SDKLoginType LoginAuthType::GetSDKLoginType(std::string_view authType) {
    const auto found = std::ranges::find(kProviders, authType, &Provider::authType);
    return found == std::end(kProviders) ? SDKLoginType::Unknown : found->type;
}

std::string LoginAuthType::GetAuthType(SDKLoginType type) {
    const auto found = std::ranges::find(kProviders, type, &Provider::type);
    return std::string(found == std::end(kProviders) ? Anonymous : found->authType);
}
