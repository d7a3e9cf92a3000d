#pragma once

#include <memory>
#include <string>

namespace Qelt {

class NetConnector;

/// Holds the one connector, whatever name it is asked for by, and pumps the network once a frame. Main thread only.
class NetMgr {
public:
    /// Has the connector closed when the application quits.
    static void Init();
    static void FixedUpdate();

    /// Makes a connector in place of the one before, which is destroyed.
    static std::shared_ptr<NetConnector> CreateConnector(const std::string& name);
    static void DestroyConnector(const std::string& name);
    static void DestroyConnectorAll();

    /// Null when there is none.
    static std::shared_ptr<NetConnector> GetConnector(const std::string& name);
};

}  // namespace Qelt
