#pragma once

#include <string>

namespace Qelt {

/// The identity pool from which the client gets its credentials for an event service, and the region of the event
/// service.
struct IdentityPool {
    std::string id;
    std::string identityRegion;
    std::string serviceRegion;
};

}  // namespace Qelt
