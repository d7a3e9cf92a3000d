#pragma once

#include <optional>
#include <string>

#include "base/Enum.h"

namespace Qelt {

DESCRIBED_ENUM(EnvironmentType, Beta = 1, Dev = 2, Gold = 3);

/// The identity of the application and the addresses of its services. The game derives from this class and sets
/// `appInfo`; before that the static getters return nothing.
class AppInfo {
public:
    /// Must point to an object that is never destroyed.
    static inline const AppInfo* appInfo = nullptr;

    static std::optional<std::string> GameID() { return Ask(&AppInfo::gameID); }
    static std::optional<std::string> Version() { return Ask(&AppInfo::version); }
    static std::optional<std::string> BundleID() { return Ask(&AppInfo::bundleID); }
    static std::optional<std::string> IlvoUrl() { return Ask(&AppInfo::ilvoUrl); }
    static std::optional<std::string> PayIlvoUrl() { return Ask(&AppInfo::payIlvoUrl); }
    static std::optional<std::string> EntranceUrl() { return Ask(&AppInfo::entranceUrl); }
    static std::optional<std::string> Env() { return Ask(&AppInfo::env); }
    static std::optional<std::string> ClientKey() { return Ask(&AppInfo::clientKey); }

    virtual ~AppInfo() = default;

    virtual std::string gameID() const = 0;
    virtual std::string version() const = 0;
    /// The application's package identifier.
    virtual std::string bundleID() const = 0;
    /// The address of the configuration service.
    virtual std::string ilvoUrl() const = 0;
    /// The address of the configuration service that payments use.
    virtual std::string payIlvoUrl() const = 0;
    virtual std::string entranceUrl() const = 0;
    /// The name of the server environment.
    virtual std::string env() const = 0;
    virtual std::string clientKey() const = 0;

private:
    static std::optional<std::string> Ask(std::string (AppInfo::*getter)() const) {
        return appInfo ? std::optional((appInfo->*getter)()) : std::nullopt;
    }
};

}  // namespace Qelt
