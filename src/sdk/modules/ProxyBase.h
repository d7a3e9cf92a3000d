#pragma once

#include <stdexcept>

#include "base/Immortal.h"
#include "base/OrderedMap.h"

namespace Qelt {

/// The base class of all providers. A provider connects a feature, such as push messages, to one third-party service.
/// The mode identifies this service.
template <class Proxy, class Mode>
class ProxyBase {
public:
    ProxyBase(const ProxyBase&) = delete;
    ProxyBase& operator=(const ProxyBase&) = delete;
    virtual ~ProxyBase() = default;

    /// Returns null if the mode has no provider.
    static Proxy* P(Mode mode) {
        Proxy* const* found = gProxies->Find(mode);
        return found ? *found : nullptr;
    }

    // The following two functions call all providers, in order of registration.

    static void SDKUpdate() {
        for (const auto& [mode, proxy] : *gProxies) proxy->Update();
    }
    static void SDKAppPauseChange(bool isPause) {
        for (const auto& [mode, proxy] : *gProxies) proxy->OnAppPauseChange(isPause);
    }

    Mode mode() const { return mode_; }
    virtual void Update() {}
    virtual void OnAppPauseChange(bool /*isPause*/) {}

protected:
    explicit ProxyBase(Mode mode) : mode_(mode) {}

    /// The provider must exist until the process exits. Throws if the mode already has a provider.
    void Register(Proxy& p) {
        if (!gProxies->Add(mode_, &p)) throw std::invalid_argument("this mode already has a provider");
    }

private:
    static inline Immortal<OrderedMap<Mode, Proxy*>> gProxies;

    Mode mode_;
};

}  // namespace Qelt
