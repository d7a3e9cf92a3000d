#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Packer {

struct Places {
    /// Content folders. The path of an asset is relative to its content folder.
    std::vector<std::filesystem::path> roots;
    std::filesystem::path cache;
    std::filesystem::path data;
};

/// Packs the content into the data folder. Rebuilds only what changed since the last run with the same cache. Returns
/// the content's problems as "file:line: message"; if there are any, the data folder is not changed. Throws if a folder
/// cannot be read or written.
std::vector<std::string> Pack(const Places& places);

}  // namespace Packer
