#pragma once

#include <string>

class ExplicitUtils {
public:
    /// Always empty: models are named in the army table.
    static std::string GetModelPath(int /*camp*/, int /*spriteType*/) { return {}; }
};
