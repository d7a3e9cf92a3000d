#pragma once

#include <span>
#include <vector>

#include "engine/text/TextUnit.h"

/// A line of text: the units from `begin` up to, but not including, `end`. Includes the line feed or the spaces at the
/// end of the line.
struct BrokenLine {
    size_t begin = 0;
    size_t end = 0;
    /// Includes the white space at the end of the line only if the line was not wrapped and the white space fits into
    /// the maximum width.
    float width = 0;
    /// True if the line ends inside a word, because the word is too wide for the line.
    bool splitsWord = false;
};

/// Breaks shaped units into lines, at line feeds and before words that would exceed `maxWidth`, which may be infinite.
/// There is at least one line, every unit belongs to a line, and a wrapped line has at least one character.
void BreakLines(std::span<const TextUnit> units, float maxWidth, std::vector<BrokenLine>& lines);
