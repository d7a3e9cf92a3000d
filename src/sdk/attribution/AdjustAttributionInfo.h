#pragma once

#include <string>

namespace Qelt {

/// The advert through which the player found the game.
struct AdjustAttributionInfo {
    static constexpr char kNoValue[] = "empty";

    std::string adid = kNoValue;
    std::string network = kNoValue;
    std::string adgroup = kNoValue;
    std::string campaign = kNoValue;
    std::string creative = kNoValue;
    std::string clickLabel = kNoValue;
    std::string trackerName = kNoValue;
    std::string trackerToken = kNoValue;

    /// Copies all texts of the report that are not empty, with line feeds replaced by spaces. Returns true if anything
    /// changed.
    bool Merge(const AdjustAttributionInfo& report);

    /// Returns one line for each field, in order of declaration.
    std::string ToLines() const;
    /// Does nothing if the text has too few lines. Ignores surplus lines.
    void ReadLines(std::string_view text);

    bool operator==(const AdjustAttributionInfo&) const = default;
};

}  // namespace Qelt
