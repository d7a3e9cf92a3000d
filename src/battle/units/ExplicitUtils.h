#pragma once

#include <string>

class ExplicitUtils {
public:
    /// Always empty: the army table names the models.
    static std::string GetModelPath(int /*camp*/, int /*spriteType*/) { return {}; }
};
