#pragma once

#include "base/Result.h"

/// The bundle with the first scene, its pictures, the fonts and the shaders. It is not in the manifest and is never
/// closed.
class BuiltInBundle {
public:
    /// The bundle's file in the read-only data folder.
    static constexpr char kName[] = "BuiltIn.bundle";

    /// Does nothing if it is already open.
    static Status Open();
    static bool Has(const std::string& path);
};
