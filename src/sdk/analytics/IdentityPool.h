#pragma once

#include <string>

namespace Qelt {

/// Where an event service gets its credentials, and the region in which it runs.
struct IdentityPool {
    std::string id;
    std::string identityRegion;
    std::string serviceRegion;
};

}  // namespace Qelt
