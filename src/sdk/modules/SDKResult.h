#pragma once

#include <any>
#include <string>

#include "engine/object/Callback.h"

namespace Qelt {

enum class SDKResultCode { OK = 1, Error = 2 };

/// Called on the main thread with the result of an operation: a code, a message and data. The data is usually empty.
using SDKResultCallback = Callback<SDKResultCode, const std::string&, const std::any&>;

/// The end of the error message if a service is not supported.
inline constexpr char kServiceNotAvailable[] = "not available on this platform";

}  // namespace Qelt
