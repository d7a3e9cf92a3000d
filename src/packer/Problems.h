#pragma once

#include <mutex>
#include <set>
#include <string>
#include <vector>

namespace Packer {

/// What is wrong with the content. Packing goes on after a problem, so that one build shows as many as it can.
/// Any thread may add one.
class Problems {
public:
    /// Lines count from 1; a problem of the whole file is given for its first line.
    void Add(const std::string& file, int line, std::string_view what);
    void Add(const std::string& file, std::string_view what) { Add(file, 1, what); }

    /// Each as "file:line: what", sorted, and once only.
    std::vector<std::string> Lines() const;
    bool IsEmpty() const { return Lines().empty(); }

private:
    mutable std::mutex mutex_;
    std::set<std::tuple<std::string, int, std::string>> problems_;
};

}  // namespace Packer
