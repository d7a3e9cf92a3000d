#pragma once

#include "base/Result.h"

/// The bundle with the first scene, the fonts, the shaders and the TLS root certificates. It ships with the program,
/// and is never downloaded and never closed.
class BuiltInBundle {
public:
    /// The bundle's file in the read-only data folder.
    static constexpr char kName[] = "BuiltIn.bundle";

    /// Does nothing if it is already open.
    static Status Open();
    static bool Has(const std::string& path);
};
