#pragma once

#include <string_view>
#include <vector>

/// The lines of a text without their ends, which are LF, CR or CR LF. A last line needs no end, and nothing follows
/// the last end. The lines point into `text`.
std::vector<std::string_view> SplitLines(std::string_view text);
