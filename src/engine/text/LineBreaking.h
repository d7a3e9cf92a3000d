#pragma once

#include <span>
#include <vector>

#include "engine/text/TextUnit.h"

/// The units from `begin` up to `end`, a closing line feed or closing blanks included.
struct BrokenLine {
    size_t begin = 0;
    size_t end = 0;
    /// Without the white space at which the line was wrapped.
    float width = 0;
    /// The line ends inside a word that is wider than a whole line.
    bool splitsWord = false;
};

/// Cuts shaped units into lines at line feeds and wherever the next word would pass `maxWidth`, which may be
/// infinite. There is always a line, every unit is in one, and a wrapped line holds at least one character.
void BreakLines(std::span<const TextUnit> units, float maxWidth, std::vector<BrokenLine>& lines);
