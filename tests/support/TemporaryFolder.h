#pragma once

#include <filesystem>
#include <string>
#include <string_view>

/// A new empty folder, which the destructor removes with its content.
class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder();
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::filesystem::path& Path() const { return path_; }
    std::filesystem::path operator/(const std::filesystem::path& name) const { return path_ / name; }

    /// Writes a file, creates missing folders and returns the full path.
    std::filesystem::path Write(const std::filesystem::path& name, std::string_view content) const;

    /// Returns an empty text if the file is missing.
    std::string Read(const std::filesystem::path& name) const;

private:
    std::filesystem::path path_;
};
