/*
 * Lays out the whole text, chooses the range from begin_ to end_ that fits the box and shows the
 * caret, and lays out that range again for display. The queries work in the layout of the whole
 * text, and offset_ converts between it and the box. Update must run after each change, because
 * they read what it stored.
 */
#include "engine/text/TextWindow.h"

#include <ranges>

#include "base/Utf.h"
#include "engine/text/Characters.h"

void TextWindow::Update(std::u16string_view text, size_t caret, TextSettings settings) {
    settings.generateOutOfBounds = true;
    whole_.Generate(Utf::ToUtf8(text), settings);
    if (whole_.Lines().empty()) {
        *this = {};
        return;
    }
    if (settings.horizontalOverflow == HorizontalOverflow::Wrap) {
        ScrollByLines(caret, TextLayout::Limit(settings.extents.y));
        // A wrapped line gets back the last unit that LastPositionIn leaves out. A line feed stays
        // out, since it would start another line in the shown text.
        if (end_ < text.size() && text[end_] != '\n') ++end_;
    } else {
        ScrollSideways(text, caret, TextLayout::Limit(settings.extents.x));
    }
    shownText_ = Utf::ToUtf8(text.substr(begin_, end_ - begin_));
    shown_.Generate(shownText_, settings);
    // Both terms locate the character at begin_, first in the shown layout and then in the whole
    // one.
    offset_ = Vector2{shown_.Lines().front().left, shown_.Lines().front().top} - CursorAt(begin_);
}

Rect TextWindow::CaretAt(size_t position) const {
    if (whole_.Lines().empty()) return {};
    position = std::clamp(position, begin_, end_);
    const Vector2 top = CursorAt(position) + offset_;
    const float height = whole_.Lines()[LineOf(position)].height;
    return {top.x, top.y - height, 0, height};
}

std::vector<Rect> TextWindow::Cover(size_t start, size_t end) const {
    std::vector<Rect> cover;
    for (const LineRecord& line : whole_.Lines()) {
        const size_t from = std::max({start, begin_, line.begin});
        const size_t to = std::min({end, end_, line.end});
        if (from >= to) continue;
        const CharacterRecord& last = whole_.Characters()[to - 1];
        cover.push_back(CaretAt(from));
        cover.back().width = last.cursor.x + last.advance - CursorAt(from).x;
    }
    return cover;
}

size_t TextWindow::PositionAt(Vector2 point) const {
    if (whole_.Lines().empty()) return 0;
    point = point - offset_;
    size_t line = 0;
    while (line + 1 < whole_.Lines().size() && point.y <= whole_.Lines()[line + 1].top) ++line;
    return NearestIn(line, point.x);
}

size_t TextWindow::LinesAway(size_t position, int lines) const {
    if (whole_.Lines().empty()) return position;
    const int line = static_cast<int>(LineOf(position)) + lines;
    if (line < 0) return 0;
    return line < std::ssize(whole_.Lines()) ? NearestIn(line, CursorAt(position).x) : whole_.Characters().size();
}

size_t TextWindow::LineStart(size_t position) const {
    return whole_.Lines().empty() ? position : whole_.Lines()[LineOf(position)].begin;
}

size_t TextWindow::LineEnd(size_t position) const {
    return whole_.Lines().empty() ? position : LastPositionIn(LineOf(position));
}

void TextWindow::ScrollSideways(std::u16string_view text, size_t caret, float width) {
    const auto positions = std::views::iota(size_t{0}, text.size() + 1);
    const auto countLeftOf = [&](float x) -> size_t {
        // The binary search needs cursors whose x does not decrease with the position.
        return std::ranges::partition_point(positions, [&](size_t i) { return CursorAt(i).x < x; }) - positions.begin();
    };
    const auto earliestStartToShow = [&](size_t position) {
        const size_t outside = countLeftOf(CursorAt(position).x - width);
        return outside == 0 ? 0 : Characters::NextBoundary(text, outside - 1);
    };
    // Keeps the old start unless it hides the caret or leaves free room after the end of the text.
    // With characters 10 wide, a box of 50, an old start of 0 and the caret at 9, the start
    // becomes 4, because 90 - 50 = 40.
    begin_ = std::max(std::min({begin_, caret, earliestStartToShow(text.size())}), earliestStartToShow(caret));
    begin_ = Characters::PreviousBoundary(text, begin_ + 1);
    const size_t inside = countLeftOf(CursorAt(begin_).x + width);
    end_ = std::max({begin_, caret, inside > text.size() ? text.size() : Characters::PreviousBoundary(text, inside)});
}

void TextWindow::ScrollByLines(size_t caret, float height) {
    const std::span<const LineRecord> lines = whole_.Lines();
    const auto fit = [&](size_t first, size_t last) {
        // A single line counts as fitting, so the loop that raises first ends even in a very low
        // box.
        return first == last || lines[first].top - lines[last].top + lines[last].height <= height;
    };
    size_t last = LineOf(caret);
    size_t first = std::min(LineOf(begin_), last);
    while (!fit(first, last)) ++first;
    while (last + 1 < lines.size() && fit(first, last + 1)) ++last;
    while (first > 0 && fit(first - 1, last)) --first;
    begin_ = lines[first].begin;
    end_ = LastPositionIn(last);
}

size_t TextWindow::LineOf(size_t position) const {
    return std::ranges::upper_bound(whole_.Lines(), position, {}, &LineRecord::begin) - whole_.Lines().begin() - 1;
}

size_t TextWindow::LastPositionIn(size_t line) const {
    // A caret after the last unit of a line would be at the start of the next line.
    return whole_.Lines()[line].end - (line + 1 < whole_.Lines().size() ? 1 : 0);
}

size_t TextWindow::NearestIn(size_t line, float x) const {
    const size_t last = LastPositionIn(line);
    for (size_t position = whole_.Lines()[line].begin; position < last; ++position) {
        const CharacterRecord& character = whole_.Characters()[position];
        if (x < character.cursor.x + character.advance / 2) return position;
    }
    return last;
}

Vector2 TextWindow::CursorAt(size_t position) const {
    const std::span<const CharacterRecord> characters = whole_.Characters();
    if (position < characters.size()) return characters[position].cursor;
    const LineRecord& line = whole_.Lines().back();
    // After a final line feed, the last character is still on the line above.
    if (line.begin == line.end) return {line.left, line.top};
    return characters.back().cursor + Vector2{characters.back().advance, 0};
}
