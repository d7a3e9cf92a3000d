#pragma once

#include "core/entrance/AppInfo.h"

/// This game's identity. Addresses and the client key come from the build configuration; an address that it does not
/// name is empty.
class AppInfos final : public Qelt::AppInfo {
public:
    /// Installs this identity unless there is one. The engine calls it before the first scene loads.
    static void CheckInstance();

    Qelt::EnvironmentType entranceType() const { return Qelt::EnvironmentType::Gold; }

    std::string gameID() const override { return "vt6"; }
    std::string version() const override;
    std::string bundleID() const override;
    std::string ilvoUrl() const override;
    std::string payIlvoUrl() const override;
    std::string entranceUrl() const override;
    std::string env() const override;
    std::string clientKey() const override;
};
