#pragma once

#include <filesystem>
#include <string>
#include <string_view>

/// A new empty folder that is removed, with all it holds, when this object ends.
class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder();
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::filesystem::path& Path() const { return path_; }
    std::filesystem::path operator/(const std::filesystem::path& name) const { return path_ / name; }

    /// Puts a file there, making the folders on its way, and gives its full path.
    std::filesystem::path Write(const std::filesystem::path& name, std::string_view content) const;

    /// Empty for a missing file.
    std::string Read(const std::filesystem::path& name) const;

private:
    std::filesystem::path path_;
};
