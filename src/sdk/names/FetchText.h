#pragma once

#include <optional>
#include <string>

#include "engine/tasks/Task.h"
#include "engine/web/WebMessages.h"

namespace Zorv {

inline constexpr size_t kMaxAnswerSize = 1 << 20;

/// Sends the query and returns the answer's text. Returns nothing after an error or a time-out of 30 seconds. Accepts
/// only web URLs, because a URL from the name server could otherwise address a local file.
TaskOf<std::optional<std::string>> FetchText(WebQuery query);

}  // namespace Zorv
