#pragma once

#include "tests/support/game_server/TestGameServer.h"

/// Runs frames until the condition holds. Returns false on a time-out.
using FrameRunner = std::function<bool(const std::function<bool()>& condition)>;

/// Runs frames until server and client have received all messages sent so far.
[[nodiscard]] bool SettleLink(TestGameServer& server, const FrameRunner& runUntil);
