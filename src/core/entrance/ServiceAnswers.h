#pragma once

#include <deque>
#include <optional>
#include <string>

#include "base/Json.h"

/// Reads what the entrance, the configuration service and the name servers answer. Any value may be of any type.
namespace Qelt::ServiceAnswers {

/// The name servers of the production environment, in the order of the configuration service's list.
std::deque<std::string> NameServers(const Json& environments);

/// Where a name server says that the entrance is. Nothing unless the answer is complete and offers HTTPS.
std::optional<std::string> EntranceUrl(const Json& location);

/// As much of an answer as fits on a line of the log.
std::string Excerpt(std::string_view answer);

}  // namespace Qelt::ServiceAnswers
