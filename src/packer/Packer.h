#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Packer {

struct Places {
    /// Folders whose files carry the paths of the assets they become.
    std::vector<std::filesystem::path> roots;
    std::filesystem::path cache;
    std::filesystem::path data;
};

/// Turns content into the data folder, redoing only what changed since the last run with the same cache. Gives the
/// content's problems as "file:line: what"; if there is any, the data folder stays as it was. Throws when a folder
/// cannot be read or written.
std::vector<std::string> Pack(const Places& places);

}  // namespace Packer
