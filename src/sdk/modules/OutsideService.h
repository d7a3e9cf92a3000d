#pragma once

#include <memory>

#include "base/Immortal.h"

namespace Qelt {

/// The base of interfaces to services outside the game. `Service` itself is the default implementation. A platform or a
/// test can replace it by a derived class.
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
