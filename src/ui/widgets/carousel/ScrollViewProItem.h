#pragma once

#include "engine/ui/graphics/Graphic.h"

class ScrollViewPro;

/// Put this on the item template of a `ScrollViewPro` to let the list darken the graphics of `colorControlList`.
class ScrollViewProItem final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<SceneObject>> colorControlList;
    /// If true, drags of this object scroll the list above it.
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

/// Forwards the drags of its object to the list `esv`.
class ScrollViewProDragItem final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<ScrollViewPro> esv;

private:
    void FirstFrame() override;
};
