#pragma once

#include <map>
#include <string>

#include "base/Immortal.h"

namespace Qelt::Map {

/// Only an editor maps paths to ids. The client has no ids.
class PathMapper {
public:
    static std::string Map(const std::string& path) { return path; }
    static std::string Unmap(const std::string& /*path*/) { return {}; }
    static const std::map<std::string, std::string>& pathToGuid() {
        static Immortal<const std::map<std::string, std::string>> none;
        return *none;
    }
};

}  // namespace Qelt::Map
