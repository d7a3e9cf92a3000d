#pragma once

/// The size that an element requests on one axis. Negative values are ignored.
struct SizeRequest {
    float min = -1;
    float preferred = -1;
    /// The element's share of the space that is left after all elements have their preferred size.
    float flexible = -1;
};

/// The interface of components that request a size for their object. Axis 0 is the width and axis 1 the height. Widths
/// are calculated first, so a height may depend on the width of the rect. Call `Layout::MarkDirty` when the request
/// changes.
class LayoutElement {
public:
    virtual SizeRequest Measure(int axis) = 0;
    /// If an object has several elements, the highest priority wins, then the largest value.
    virtual int LayoutPriority() const { return 0; }

protected:
    ~LayoutElement() = default;
};

/// The interface of components that resize their own rect.
class SelfArranger {
public:
    virtual void ArrangeSelf(int axis) = 0;

protected:
    ~SelfArranger() = default;
};

/// The interface of components that place the children of their object. Called after the `SelfArranger`s of the object.
class ChildArranger {
public:
    virtual void ArrangeChildren(int axis) = 0;

protected:
    ~ChildArranger() = default;
};
