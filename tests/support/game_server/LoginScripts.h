#pragma once

class TestGameServer;

/// Makes the server answer as one that knows a single account, lets everybody into it, and remembers the characters
/// that are created there.
void AddLoginScripts(TestGameServer& server);
