#pragma once

#include <string>
#include <vector>

#include "base/ByteWriter.h"

/// Writes the format that `BundleFile` reads.
class BundleWriter {
public:
    /// Converts an asset to the form that `AddStored` expects. This step is slow, so the packer runs it in parallel and
    /// caches the result.
    static Bytes Store(ByteView content);

    void AddStored(std::string_view path, std::string_view kind, ByteView stored);
    /// The kind is the file extension of `path`.
    void Add(std::string_view path, ByteView content);

    Bytes Finish(const std::vector<std::string>& dependencies = {});

private:
    uint32_t assetCount_ = 0;
    ByteWriter entries_;
    ByteWriter assets_;
};
