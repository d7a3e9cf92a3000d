#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <variant>

#include "base/Result.h"

/// The file format of the settings: a JSON object with a checksum in the first line, followed by one line for each
/// value. "<file>.copy" contains the same. To edit the file by hand, replace the first line by "{".
namespace SettingsFile {

using Value = std::variant<int, float, std::string>;
using Values = std::map<std::string, Value, std::less<>>;

struct Reading {
    Values values;
    /// True if the file and its copy are intact and identical.
    bool hasIntactCopy = false;
};

/// If the file is missing or damaged, reads the copy. If the copy is damaged too, combines the intact parts of both. If
/// only some values have an unknown type, reads only these values from the copy. Logs an error for a damaged file and
/// keeps it as "<file>.damaged".
///
/// Fails if the file exists but cannot be read. The same applies to the copy if it is needed.
Result<Reading> Read(const std::filesystem::path& file);

Status Write(const std::filesystem::path& file, const Values& values);

}  // namespace SettingsFile
