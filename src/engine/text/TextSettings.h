#pragma once

#include "base/Enum.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/object/Ref.h"
#include "engine/text/Font.h"

DESCRIBED_ENUM(TextAlignment, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight);
DESCRIBED_ENUM(HorizontalOverflow, Wrap, Overflow);
DESCRIBED_ENUM(VerticalOverflow, Truncate, Overflow);

/// The style of a text and the box that contains it. Lengths are in local units.
struct TextSettings {
    Ref<Font> font;
    int fontSize = 28;
    FontStyle style = FontStyle::Normal;
    Color color{1, 1, 1, 1};
    bool richText = true;
    /// Multiplied with the font's line height.
    float lineSpacing = 1;

    /// The size of the box. An extent of 0 means no limit.
    Vector2 extents;
    /// The point of the box that is at the local origin, from (0, 0) at the lower left to (1, 1) at the upper right.
    Vector2 pivot{0.5f, 0.5f};
    TextAlignment alignment = TextAlignment::TopLeft;
    /// If true, lines are aligned by their visible glyphs instead of their advances.
    bool alignByInk = false;
    HorizontalOverflow horizontalOverflow = HorizontalOverflow::Wrap;
    /// `Truncate` removes whole lines, but never the first one, so that a label stays visible in a box that is not
    /// quite high enough.
    VerticalOverflow verticalOverflow = VerticalOverflow::Truncate;
    /// If true, `Truncate` has no effect: the lines that do not fit are kept.
    bool generateOutOfBounds = false;

    /// If true, reduces the font size until the text fits the box without splitting a word, but not below
    /// `minFontSize`. A single line may be higher than the box.
    bool shrinkToFit = false;
    int minFontSize = 12;

    /// Screen pixels per local unit. Determines the resolution of the glyphs.
    float scale = 1;
};
