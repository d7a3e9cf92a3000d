#pragma once

#include "engine/ui/graphics/Graphic.h"

class ScrollViewPro;

/// Belongs on the item template of a `ScrollViewPro`. A `List` or a `Cycle` then fades the graphics of
/// `colorControlList` with their distance from the front.
class ScrollViewProItem final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<SceneObject>> colorControlList;
    /// If true, drags of this object scroll the nearest `ScrollViewPro` on the object or its ancestors.
    bool autoFindEnchanceScollView = false;

    /// Finds the graphics of the objects in `colorControlList`.
    void init();
    void set_color(Color color);
    /// The depth is not used.
    void set_depth(int depth) { depth_ = depth; }

private:
    void FirstFrame() override;

    std::vector<Ref<Graphic>> graphics_;
    int depth_ = -1;
};

/// Makes drags of its object scroll the list `esv`.
class ScrollViewProDragItem final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<ScrollViewPro> esv;

private:
    void FirstFrame() override;
};
