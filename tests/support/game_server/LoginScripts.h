#pragma once

class TestGameServer;

/// Makes the server answer the login, account links, the save record, the token refresh and the heartbeat from the
/// `AccountBook`.
void AddLoginScripts(TestGameServer& server);
