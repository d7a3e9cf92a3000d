#pragma once

#include <string>
#include <vector>

#include "base/ByteWriter.h"

/// Writes the format that `BundleFile` reads.
class BundleWriter {
public:
    /// Returns an asset in its stored form. Separate from `AddStored`, so that this slow step can run in parallel and
    /// be cached.
    static Bytes Store(ByteView content);

    void AddStored(std::string_view path, std::string_view kind, ByteView stored);
    /// The file extension determines the kind.
    void Add(std::string_view path, ByteView content);

    Bytes Finish(const std::vector<std::string>& dependencies = {});

private:
    uint32_t assetCount_ = 0;
    ByteWriter entries_;
    ByteWriter assets_;
};
