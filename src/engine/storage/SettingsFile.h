#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <variant>

#include "base/Result.h"

/// How settings lie on the disk: a JSON object with a line for each value, after a checksum of these lines, and the
/// same once more in "<file>.copy". To change a file by hand, take the checksum out: without one it is read as it is.
namespace SettingsFile {

using Value = std::variant<int, float, std::string>;
using Values = std::map<std::string, Value, std::less<>>;

struct Reading {
    Values values;
    /// Whether the file and its copy are whole and hold the same.
    bool standsTwice = false;
};

/// A damaged file is logged, kept as "<file>.damaged" and gives way to its copy; one with a few odd values only for
/// their keys. If the copy is damaged too, the two are put together from what either has kept.
///
/// Fails, and touches nothing, if a file that counts is there but the system does not let us read it.
Result<Reading> Read(const std::filesystem::path& file);

Status Write(const std::filesystem::path& file, const Values& values);

}  // namespace SettingsFile
