#pragma once

#include <stdexcept>

#include "base/Immortal.h"
#include "base/OrderedMap.h"

namespace Qelt {

/// What the `Proxy` classes of all features share: a registry with at most one provider for each mode.
template <class Proxy, class Mode>
class ProxyBase {
public:
    ProxyBase(const ProxyBase&) = delete;
    ProxyBase& operator=(const ProxyBase&) = delete;
    virtual ~ProxyBase() = default;

    /// Null for a mode without a provider.
    static Proxy* P(Mode mode) {
        Proxy* const* found = gProxies->Find(mode);
        return found ? *found : nullptr;
    }

    // These reach every provider, in the order of registration.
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

    /// The provider must live as long as the process. Throws if the mode has one already.
    void Register(Proxy& p) {
        if (!gProxies->Add(mode_, &p)) throw std::invalid_argument("this mode has a provider already");
    }

private:
    static inline Immortal<OrderedMap<Mode, Proxy*>> gProxies;

    Mode mode_;
};

}  // namespace Qelt
