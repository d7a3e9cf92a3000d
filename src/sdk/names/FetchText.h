#pragma once

#include <optional>
#include <string>

#include "engine/tasks/Task.h"
#include "engine/web/WebMessages.h"

namespace Zorv {

inline constexpr size_t kMaxAnswerSize = 1 << 20;

/// Returns the text of a platform service's answer; nothing after an error or half a minute. Accepts only web URLs,
/// because a URL from the name server could otherwise address a local file.
TaskOf<std::optional<std::string>> FetchText(WebQuery query);

}  // namespace Zorv
