/*
 * Fills each line with as many units as fit and starts the next where it ended, so the lines cover
 * the units without gaps.
 */
#include "engine/text/LineBreaking.h"

#include <optional>

#include "engine/text/Characters.h"

namespace {

BrokenLine NextLine(std::span<const TextUnit> units, size_t begin, float maxWidth) {
    std::optional<BrokenLine> lastChance;
    float pen = 0;
    float inkWidth = 0;
    char32_t previous = 0;
    for (size_t i = begin; i < units.size(); ++i) {
        const TextUnit& unit = units[i];
        if (unit.kind == TextUnit::Kind::LineFeed) return {begin, i + 1, pen > maxWidth ? inkWidth : pen};
        if (unit.code == 0) continue;

        // A line must contain something visible before it may end, so a character wider than
        // `maxWidth` still gets a line and the loop in `BreakLines` advances.
        const bool mayEndHere = inkWidth > 0 && !unit.attached;
        if (mayEndHere && Characters::MayBreakBetween(previous, unit.code)) lastChance = {begin, i, inkWidth};
        if (!unit.attached) previous = unit.code;
        pen += unit.advance;
        if (unit.IsWhiteSpace() || unit.advance == 0) continue;

        // Without an earlier chance, the word itself is split before this unit.
        if (mayEndHere && pen > maxWidth) return lastChance.value_or(BrokenLine{begin, i, inkWidth, true});
        inkWidth = pen;
    }
    return {begin, units.size(), pen > maxWidth ? inkWidth : pen};
}

}  // namespace

void BreakLines(std::span<const TextUnit> units, float maxWidth, std::vector<BrokenLine>& lines) {
    lines.assign(1, NextLine(units, 0, maxWidth));
    while (lines.back().end < units.size()) lines.push_back(NextLine(units, lines.back().end, maxWidth));
    // Empty text still has one line, and a final line feed adds an empty one.
    if (!units.empty() && units.back().kind == TextUnit::Kind::LineFeed) lines.push_back({units.size(), units.size()});
}
