#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

/// A developer's own game server.
struct CanConnectServer {
    static void Describe(Fields& fields);

    std::string serverName;
    std::string servertIp;
    int servertPort = 0;
    bool isSelect = false;
};

/// The switches of a build, on an object of the first scene. Each is also a key of the build configuration, which has
/// the last word.
class MainConfig final : public Component {
public:
    static void Describe(Fields& fields);

    static inline Ref<MainConfig> I;

    bool developerModel = true;
    std::string developerId;
    /// When off, only errors reach the log.
    bool isOpenLog = true;
    bool biLog = false;
    bool isNoNet = false;
    bool isEntrance = true;
    bool isForceGuide = false;
    bool isConnectOtherServer = false;
    std::vector<CanConnectServer> ConnectServerSetting = {
        {"开发者A服务器", "192.168.1.10", 21401}, {"开发者B服务器"}, {"开发者C服务器"}, {"开发者D服务器"}};
    bool isDemo = true;

    /// The selected developer server, if `isConnectOtherServer` is on. In that case all stored settings are deleted,
    /// and once more at the first start with the switch off: nothing passes between it and the real servers.
    std::optional<CanConnectServer> GetCanCanConnectServer() const;

private:
    void WhenCreated() override;
    void FirstFrame() override;
};
