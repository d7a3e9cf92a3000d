#pragma once

#include <deque>
#include <optional>
#include <string>

#include "base/Json.h"

/// Parses the answers of the configuration service and the name servers. The members of an answer may have any JSON
/// type.
namespace Qelt::ServiceAnswers {

/// Returns the name servers of the production environments, in the order of the answer.
std::deque<std::string> NameServers(const Json& environments);

/// Returns the entrance's address from a name server's answer; nothing if the answer is incomplete or invalid, or
/// offers no HTTPS.
std::optional<std::string> EntranceUrl(const Json& location);

/// Returns the beginning of an answer as one line, for the log.
std::string Excerpt(std::string_view answer);

}  // namespace Qelt::ServiceAnswers
