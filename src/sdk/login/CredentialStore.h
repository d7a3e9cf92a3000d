#pragma once

#include <map>
#include <string>

#include "base/Result.h"

namespace Qelt {

/// Where tokens are kept: apart from the settings, in a file of the persistent folder that only its owner can read.
class CredentialStore {
public:
    using Credentials = std::map<std::string, std::string>;

    /// A damaged file is logged and counts as empty.
    static Credentials Read();
    /// Replaces the values under these keys, all or none of them.
    static Status Update(Credentials changes);
};

}  // namespace Qelt
