#pragma once

#include <memory>
#include <string>

namespace Qelt {

class NetConnector;

/// Owns the connector to the game server and dispatches received messages. There is only one connector, so
/// `GetConnector` and `DestroyConnector` ignore its name. Main thread only.
class NetMgr {
public:
    /// Closes the connector when the application quits.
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
