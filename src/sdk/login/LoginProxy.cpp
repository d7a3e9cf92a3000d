/*
 * Holds the account data that all providers share and compares its expiry time with the local
 * clock.
 */
#include "sdk/login/LoginProxy.h"

#include "base/JsonText.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "engine/loop/Time.h"

namespace Qelt::Login {

bool Proxy::IsTokenExpires() {
    const auto ticks = Strings::ParseNumber<int64_t>(Account().expiresTime);
    if (!ticks) return true;
    // The limit itself counts as expired: with 1000 stored, the token is valid at 999 but not at
    // 1000.
    const bool expired = *ticks <= Time::LocalTicks();
    D::Log("IsTokenExpires ret = {0}", expired);
    return expired;
}

void Proxy::DebugProxy(std::string_view msg, std::initializer_list<FormatArgument> para) {
    if (!sDebugModeProxy) return;
    D::Log(msg);
    D::Log(FormatList(msg, para));
}

std::string Proxy::SafeGetString(const Json& dictionary, std::string_view key) { return PlainText(dictionary[key]); }

AccountData& Proxy::EditableAccount() {
    static Immortal<AccountData> instance;
    return *instance;
}

}  // namespace Qelt::Login
