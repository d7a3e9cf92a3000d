#pragma once

#include <any>
#include <string>

#include "engine/object/Callback.h"

namespace Qelt {

enum class SDKResultCode { OK = 1, Error = 2 };

/// The result of a facade's operation, passed on the main thread: code, message, and data, which is mostly empty.
using SDKResultCallback = Callback<SDKResultCode, const std::string&, const std::any&>;

/// The error text of outside services that this build does not support.
inline constexpr char kServiceNotAvailable[] = "not available on this platform";

}  // namespace Qelt
