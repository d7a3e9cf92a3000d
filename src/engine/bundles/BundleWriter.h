#pragma once

#include <string>
#include <vector>

#include "base/ByteWriter.h"

/// Writes the container that `BundleFile` reads.
class BundleWriter {
public:
    /// An asset in the form it has inside a bundle. Apart from `AddStored`, so that this slow step can be done in
    /// parallel and its result kept.
    static Bytes Store(ByteView content);

    void AddStored(std::string_view path, std::string_view kind, ByteView stored);
    /// The path's ending tells the kind.
    void Add(std::string_view path, ByteView content);

    Bytes Finish(const std::vector<std::string>& dependencies = {});

private:
    uint32_t assetCount_ = 0;
    ByteWriter entries_;
    ByteWriter assets_;
};
