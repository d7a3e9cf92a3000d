#pragma once

#include <memory>

#include "base/Immortal.h"

namespace Qelt {

/// The base of interfaces to third-party services. `Service` itself is the default implementation, for platforms
/// without the service. A platform with the service, or a test, installs a derived class before the first use.
template <class Service>
class OutsideService {
public:
    virtual ~OutsideService() = default;

    static Service& Current() { return *gInstalled->service; }
    static void Replace(std::unique_ptr<Service> service) { gInstalled->service = std::move(service); }

private:
    struct Installed {
        std::unique_ptr<Service> service = std::make_unique<Service>();
    };
    static inline Immortal<Installed> gInstalled;
};

}  // namespace Qelt
