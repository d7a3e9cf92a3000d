#pragma once

#include <memory>

#include "base/Immortal.h"

namespace Qelt {

/// The base of the small interface behind which somebody else's service stands. `Service` itself is what a platform
/// without that service has; a platform with it, or a test, puts a derived class in its place before the first use.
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
