#pragma once

#include <string>

namespace Qelt {

/// The interface of a platform module, such as login or push messages. The modules are managed by `SDKMgr`.
class SDKBase {
public:
    explicit SDKBase(int order = 0, std::string identifyID = "SDKBase")
        : order_(order), identifyID_(std::move(identifyID)) {}
    virtual ~SDKBase() = default;

    /// Modules with a lower order are initialised first and released last.
    int Order() const { return order_; }
    const std::string& IdentifyID() const { return identifyID_; }

    virtual bool SDKBootstrap() { return true; }
    virtual void SDKInit() {}
    virtual void SDKUpdate() {}
    virtual void SDKRelease() {}
    virtual void SDKAppFocusChange(bool /*isFocus*/) {}
    virtual void SDKAppPauseChange(bool /*isPause*/) {}

private:
    int order_;
    std::string identifyID_;
};

}  // namespace Qelt
