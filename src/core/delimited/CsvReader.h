#pragma once

#include <istream>
#include <string>
#include <vector>

namespace Qelt {

class MixedValue;

/// A table of comma-separated values. Skips empty lines and lines that begin with "#" or "*". Stops at a line that
/// begins with "##". The first line that is not skipped contains the titles.
class CsvReader {
public:
    /// Throws if the text asset does not exist.
    explicit CsvReader(const std::string& path) { Parse(path); }
    explicit CsvReader(std::istream& stream) { Parse(stream); }

    /// Appends to `Titles` and `Data`. Throws if the text asset does not exist; otherwise returns true.
    bool Parse(const std::string& path);
    bool Parse(std::istream& stream);

    /// Treats quotes as ordinary characters.
    void ParseTitles(std::string_view line);
    /// Splits the line at the commas outside quoted fields. In a quoted field, two quotes ("") are read as one quote.
    /// In other fields, two quotes are read as U+0001. A field that begins with two quotes does not count as quoted, so
    /// an empty quoted field is read as U+0001. A comma at the end of the line does not start another field.
    static std::vector<std::string> ParseLine(std::string_view line, int lineCount = 0);
    /// Returns -1 if the title does not exist.
    int GetTitleIndex(std::string_view title) const;
    /// Returns the cell as an integer value; 0 if the text is not an integer.
    static MixedValue FP_Int(std::string_view text);

    std::vector<std::string> Titles;
    std::vector<std::vector<std::string>> Data;
};

}  // namespace Qelt
