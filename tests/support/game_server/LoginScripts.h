#pragma once

class TestGameServer;

/// Makes the server answer the login, the save record, the token refresh and the heartbeat from the `AccountBook`.
void AddLoginScripts(TestGameServer& server);
