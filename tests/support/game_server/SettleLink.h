#pragma once

#include "tests/support/game_server/TestGameServer.h"

/// Runs frames until a condition holds, and tells whether it came to hold.
using FrameRunner = std::function<bool(const std::function<bool()>& condition)>;

/// Runs frames until the server has heard all that was sent and the game has had all that the server sent.
[[nodiscard]] bool SettleLink(TestGameServer& server, const FrameRunner& runUntil);
