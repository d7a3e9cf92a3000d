#pragma once

class TestGameServer;

/// Adds scripts that answer logins, account links, save records, token refreshes and heartbeats from the `AccountBook`.
void AddLoginScripts(TestGameServer& server);
