#pragma once

#include <optional>
#include <string>

#include "engine/tasks/Task.h"
#include "engine/web/WebMessages.h"

namespace Zorv {

inline constexpr size_t kMaxAnswerSize = 1 << 20;

/// The text that a platform service answers; nothing after a network or HTTP error, or half a minute. Only the web is
/// asked: the scheme comes from the name server, which must not point at this device's files.
TaskOf<std::optional<std::string>> FetchText(WebQuery query);

}  // namespace Zorv
