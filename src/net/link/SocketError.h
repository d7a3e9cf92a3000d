#pragma once

#include "base/Enum.h"

/// The result of a connect, or the reason for a disconnect.
DESCRIBED_ENUM(SocketError, Success = 0, NotConnected = 10057, Disconnecting = 10101);
