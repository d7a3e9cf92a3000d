#pragma once

#include <istream>
#include <string>
#include <vector>

namespace Qelt {

class MixedValue;

/// A comma-separated table. Empty lines and those that begin with "#" or "*" are skipped, one that begins with "##"
/// ends the table, and the first of the others holds the titles.
class CsvReader {
public:
    /// Throws when there is no such text asset.
    explicit CsvReader(const std::string& path) { Parse(path); }
    explicit CsvReader(std::istream& stream) { Parse(stream); }

    /// Adds to what is there, and always answers true.
    bool Parse(const std::string& path);
    bool Parse(std::istream& stream);

    /// Quotes mean nothing in titles.
    void ParseTitles(std::string_view line);
    /// A quoted field may hold commas and doubled quotes; in any other field a doubled quote becomes U+0001. No field
    /// follows a comma at the end of the line.
    static std::vector<std::string> ParseLine(std::string_view line, int lineCount = 0);
    /// -1 when there is no such title.
    int GetTitleIndex(std::string_view title) const;
    /// A cell as an integer value, which holds 0 if the text is no integer.
    static MixedValue FP_Int(std::string_view text);

    std::vector<std::string> Titles;
    std::vector<std::vector<std::string>> Data;
};

}  // namespace Qelt
