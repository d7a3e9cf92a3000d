#pragma once

#include "base/Enum.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/object/Ref.h"
#include "engine/text/Font.h"

DESCRIBED_ENUM(TextAlignment, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight);
DESCRIBED_ENUM(HorizontalOverflow, Wrap, Overflow);
DESCRIBED_ENUM(VerticalOverflow, Truncate, Overflow);

/// Everything but the text itself that decides how a text is laid out. Lengths are in the widget's local units.
struct TextSettings {
    Ref<Font> font;
    int fontSize = 28;
    FontStyle style = FontStyle::Normal;
    Color color{1, 1, 1, 1};
    bool richText = true;
    /// Times the font's own distance between two lines.
    float lineSpacing = 1;

    /// The box to fill. An extent of 0 is unbounded.
    Vector2 extents;
    /// Where the local origin lies in the box, from (0, 0) at the lower left to (1, 1).
    Vector2 pivot{0.5f, 0.5f};
    TextAlignment alignment = TextAlignment::TopLeft;
    /// Aligns a line by what is drawn rather than by its advances.
    bool alignByInk = false;
    HorizontalOverflow horizontalOverflow = HorizontalOverflow::Wrap;
    /// Truncating drops whole lines, but never the first: a box that is a little low still shows its label.
    VerticalOverflow verticalOverflow = VerticalOverflow::Truncate;
    /// Keeps the lines that truncating would drop.
    bool generateOutOfBounds = false;

    /// Takes the largest size down to `minFontSize` at which the whole text fits the box with no word split.
    bool shrinkToFit = false;
    int minFontSize = 12;

    /// Screen pixels per local unit: glyphs are drawn at the size in which they will be seen.
    float scale = 1;
};
