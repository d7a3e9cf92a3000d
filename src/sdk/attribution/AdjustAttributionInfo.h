#pragma once

#include <string>

namespace Qelt {

/// Which advert brought the player to the game.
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

    /// Takes every text of the report that is not empty, with blanks for its line feeds. Whether that changed anything.
    bool Merge(const AdjustAttributionInfo& report);

    /// One line for each field, in their order.
    std::string ToLines() const;
    /// Too few lines change nothing; further ones are ignored.
    void ReadLines(std::string_view text);

    bool operator==(const AdjustAttributionInfo&) const = default;
};

}  // namespace Qelt
