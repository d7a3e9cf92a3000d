#pragma once

/// What something asks of a layout along one axis. A negative value is no opinion.
struct LayoutWish {
    float min = -1;
    float preferred = -1;
    /// Its share of the room that is left when all have their preferred size.
    float flexible = -1;
};

/// A component that has an opinion on the size of its object also derives from this. Axis 0 is the width, axis 1 the
/// height; widths are settled first, so a height may depend on the rect's width. Whoever changes its opinion calls
/// Layout::MarkDirty.
class LayoutElement {
public:
    virtual LayoutWish Measure(int axis) = 0;
    /// Among the elements of one object the highest priority wins, then the largest value.
    virtual int LayoutPriority() const { return 0; }

protected:
    ~LayoutElement() = default;
};

/// A component that sizes its own rect also derives from this.
class SelfArranger {
public:
    virtual void ArrangeSelf(int axis) = 0;

protected:
    ~SelfArranger() = default;
};

/// A component that places the children of its object also derives from this. It runs after the SelfArrangers.
class ChildArranger {
public:
    virtual void ArrangeChildren(int axis) = 0;

protected:
    ~ChildArranger() = default;
};
