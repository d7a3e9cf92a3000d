#pragma once

#include <string_view>
#include <vector>

/// Splits at LF, CR or CR LF. A line end at the end of the text adds no empty line. The lines point into `text`.
std::vector<std::string_view> SplitLines(std::string_view text);
