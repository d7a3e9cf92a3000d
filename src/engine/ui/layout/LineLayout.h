#pragma once

#include <vector>

#include "engine/ui/layout/LayoutComponent.h"

/// A row runs from the left, a column from the top.
DESCRIBED_ENUM(LineDirection, Row, Column);

/// How a layout sizes a child on one axis: `Own` leaves it; `Preferred` gives it what it asks for, as far as there is
/// room; `Fill` also shares out the room that is left.
DESCRIBED_ENUM(ChildSize, Own, Preferred, Fill);

/// Puts the active children of its object in one row or column, and asks for the room that they need.
class LineLayout : public LayoutComponent, public LayoutElement, public ChildArranger {
public:
    struct Padding {
        static void Describe(Fields& fields);

        float left = 0;
        float right = 0;
        float top = 0;
        float bottom = 0;
    };

    static void Describe(Fields& fields);

    LineDirection direction = LineDirection::Row;
    float spacing = 0;
    Padding padding;
    /// Where the children gather when there is room to spare, in fractions from the bottom left.
    Vector2 alignment{0.5f, 0.5f};
    ChildSize childWidth = ChildSize::Own;
    ChildSize childHeight = ChildSize::Own;

    LayoutWish Measure(int axis) override;
    void ArrangeChildren(int axis) override;

private:
    struct Member {
        Ref<UiRect> rect;
        LayoutWish wish;
    };

    bool RunsAlong(int axis) const { return (direction == LineDirection::Row) == (axis == 0); }
    std::vector<Member> Members(int axis);
    LayoutWish Total(const std::vector<Member>& members, int axis) const;
    float PaddingOf(int axis) const;
    float InsetFor(float spareRoom, int axis) const;
    void LineUp(const std::vector<Member>& members, int axis, float room) const;
    void AlignAcross(const std::vector<Member>& members, int axis, float room) const;
};
