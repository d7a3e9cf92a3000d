#pragma once

#include <map>
#include <string>

#include "base/Result.h"

namespace Qelt {

/// Stores tokens in a separate file of the persistent folder, readable only by its owner.
class CredentialStore {
public:
    using Credentials = std::map<std::string, std::string>;

    /// Logs an error and returns an empty map if the file is damaged.
    static Credentials Read();
    /// Replaces the values of these keys. Either all or none of them change.
    static Status Update(Credentials changes);
};

}  // namespace Qelt
