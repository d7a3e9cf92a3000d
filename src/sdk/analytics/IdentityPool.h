#pragma once

#include <string>

namespace Qelt {

/// The source of an event service's credentials, and the service's region.
struct IdentityPool {
    std::string id;
    std::string identityRegion;
    std::string serviceRegion;
};

}  // namespace Qelt
