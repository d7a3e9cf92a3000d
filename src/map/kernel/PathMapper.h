#pragma once

#include <map>
#include <string>

#include "base/Immortal.h"

namespace Qelt::Map {

/// A map editor converts between paths and ids. The client has no such ids, so `Map` returns the path unchanged, and
/// `Unmap` returns an empty string.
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
