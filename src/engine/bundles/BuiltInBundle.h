#pragma once

#include "base/Result.h"

/// The bundle that ships with the program and contains the first scene, its pictures, the fonts and the shaders. It is
/// never downloaded and never closed.
class BuiltInBundle {
public:
    /// The bundle's file in the read-only data folder.
    static constexpr char kName[] = "BuiltIn.bundle";

    /// Does nothing if it is already open.
    static Status Open();
    static bool Has(const std::string& path);
};
