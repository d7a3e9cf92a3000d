#pragma once

#include <string>

class ExplicitUtils {
public:
    /// Returns an empty path, because the army table contains the paths of the models.
    static std::string GetModelPath(int /*camp*/, int /*spriteType*/) { return {}; }
};
