#pragma once

#include <memory>
#include <string>

namespace Qelt {

class NetConnector;

/// Owns the connector to the game server and dispatches received messages. There is only one connector, so
/// `GetConnector` and `DestroyConnector` ignore the name. Main thread only.
class NetMgr {
public:
    /// Registers `DestroyConnectorAll` as a listener of `Application::Quitting`.
    static void Init();
    static void FixedUpdate();

    /// Disconnects the previous connector and creates a new one.
    static std::shared_ptr<NetConnector> CreateConnector(const std::string& name);
    static void DestroyConnector(const std::string& name);
    static void DestroyConnectorAll();

    /// Returns null if there is no connector.
    static std::shared_ptr<NetConnector> GetConnector(const std::string& name);
};

}  // namespace Qelt
