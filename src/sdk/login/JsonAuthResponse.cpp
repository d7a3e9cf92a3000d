/*
 * Reads an answer of the authorisation service from JSON and accepts an object even if some or all
 * of the expected members are missing.
 */
#include "sdk/login/JsonAuthResponse.h"

#include "base/Describe.h"
#include "base/JsonText.h"
#include "base/Strings.h"

namespace Qelt {

std::optional<JsonAuthResponse> JsonAuthResponse::Parse(std::string_view text) {
    const Result<Json> json = Json::Parse(text);
    if (!json || !json->IsObject()) return std::nullopt;
    const auto member = [&](std::string_view name) { return PlainText((*json)[name]); };
    const auto scopes = FromJson<std::vector<std::string>>((*json)["allowed_scopes"]);
    // The expiry time is read as text first, so 1700 and "1700" both give 1700. A missing or
    // unreadable one gives -1.
    return JsonAuthResponse{
        .access_token = member("access_token"),
        .account_id_str = member("account_id_str"),
        .account_id = member("account_id"),
        .account_name = member("account_name"),
        .allowed_scopes = scopes ? *scopes : std::vector<std::string>(),
        .expire_at = Strings::ParseNumber<int64_t>(member("expire_at")).value_or(-1),
    };
}

}  // namespace Qelt
