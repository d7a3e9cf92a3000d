#pragma once

#include <mutex>
#include <set>
#include <string>
#include <vector>

namespace Packer {

/// The problems found in the content. Packing continues after a problem, so that one build reports as many as possible.
/// Thread-safe.
class Problems {
public:
    /// Lines start at 1. Use line 1 for a problem of the whole file.
    void Add(const std::string& file, int line, std::string_view what);
    void Add(const std::string& file, std::string_view what) { Add(file, 1, what); }

    /// Returns each problem as "file:line: message", sorted and without duplicates.
    std::vector<std::string> Lines() const;
    bool IsEmpty() const { return Lines().empty(); }

private:
    mutable std::mutex mutex_;
    std::set<std::tuple<std::string, int, std::string>> problems_;
};

}  // namespace Packer
