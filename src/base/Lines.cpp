/*
 * Cuts lines off the front of the view without copying their text.
 */
#include "base/Lines.h"

#include <algorithm>

std::vector<std::string_view> SplitLines(std::string_view text) {
    std::vector<std::string_view> lines;
    while (!text.empty()) {
        const auto end = std::ranges::find_if(text, [](char letter) { return letter == '\n' || letter == '\r'; });
        text.remove_prefix(lines.emplace_back(text.begin(), end).size());
        if (text.starts_with('\r')) text.remove_prefix(1);
        // Both checks run, so "a\r\nb" gives two lines, while "a\n\rb" gives three.
        if (text.starts_with('\n')) text.remove_prefix(1);
    }
    return lines;
}
