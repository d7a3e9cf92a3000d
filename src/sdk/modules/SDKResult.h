#pragma once

#include <any>
#include <string>

#include "engine/object/Callback.h"

namespace Qelt {

enum class SDKResultCode { OK = 1, Error = 2 };

/// How every facade answers, on the main thread: the code, a message, and data that most answers leave empty.
using SDKResultCallback = Callback<SDKResultCode, const std::string&, const std::any&>;

/// The reason that an outside service gives where this build has no way to it.
inline constexpr char kServiceNotAvailable[] = "not available on this platform";

}  // namespace Qelt
