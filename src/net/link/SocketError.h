#pragma once

#include "base/Enum.h"

/// How a connect came out, or why a link is gone.
DESCRIBED_ENUM(SocketError, Success = 0, NotConnected = 10057, Disconnecting = 10101);
