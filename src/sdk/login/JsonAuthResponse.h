#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Qelt {

/// An answer of the authorisation service. Members that are missing in the answer keep their defaults.
struct JsonAuthResponse {
    std::string access_token;
    std::string account_id_str;
    std::string account_id;
    std::string account_name;
    std::vector<std::string> allowed_scopes;
    int64_t expire_at = -1;

    /// Returns nothing if the text is not a JSON object.
    static std::optional<JsonAuthResponse> Parse(std::string_view text);
};

}  // namespace Qelt
