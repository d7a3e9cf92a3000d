#pragma once

#include <vector>

#include "engine/ui/layout/LayoutComponent.h"

/// A row starts at the left, and a column at the top.
DESCRIBED_ENUM(LineDirection, Row, Column);

/// The size of a child on one axis. `Own` keeps the child's size. `Preferred` uses the size that the child requests, if
/// there is enough space. `Fill` is like `Preferred`, but treats the child's `SizeRequest::flexible` as at least 1, so
/// that the child also gets a part of the remaining space.
DESCRIBED_ENUM(ChildSize, Own, Preferred, Fill);

/// Places the active children of its object in one row or column, and requests the space that they need.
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
    /// The position of the children if there is more space than they need, as fractions from the bottom left.
    Vector2 alignment{0.5f, 0.5f};
    ChildSize childWidth = ChildSize::Own;
    ChildSize childHeight = ChildSize::Own;

    SizeRequest Measure(int axis) override;
    void ArrangeChildren(int axis) override;

private:
    struct Member {
        Ref<UiRect> rect;
        SizeRequest request;
    };

    bool RunsAlong(int axis) const { return (direction == LineDirection::Row) == (axis == 0); }
    std::vector<Member> Members(int axis);
    SizeRequest Total(const std::vector<Member>& members, int axis) const;
    float PaddingOf(int axis) const;
    float InsetFor(float spareRoom, int axis) const;
    void LineUp(const std::vector<Member>& members, int axis, float room) const;
    void AlignAcross(const std::vector<Member>& members, int axis, float room) const;
};
