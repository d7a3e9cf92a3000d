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

/// The switches of a build, as a component in the first scene. The build configuration can override each field by its
/// name.
class MainConfig final : public Component {
public:
    static void Describe(Fields& fields);

    static inline Ref<MainConfig> I;

    bool developerModel = true;
    std::string developerId;
    /// If false, only errors and exceptions are logged.
    bool isOpenLog = true;
    bool biLog = false;
    bool isNoNet = false;
    bool isEntrance = true;
    bool isForceGuide = false;
    bool isConnectOtherServer = false;
    std::vector<CanConnectServer> ConnectServerSetting = {
        {"开发者A服务器", "192.168.1.10", 21401}, {"开发者B服务器"}, {"开发者C服务器"}, {"开发者D服务器"}};
    bool isDemo = true;

    /// Returns the selected developer server; nothing if `isConnectOtherServer` is false or no server is selected. If
    /// `isConnectOtherServer` is true, first deletes all stored settings, because the settings of the real servers must
    /// not be used with a developer server.
    std::optional<CanConnectServer> GetCanCanConnectServer() const;

private:
    void WhenCreated() override;
    void FirstFrame() override;
};
