#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "engine/scene/SceneObject.h"

class Graphic;
class ScrollViewPro;

/// On the template of a `ScrollViewPro`: names what darkens as an item recedes.
class ScrollViewProItem final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<SceneObject>> colorControlList;
    /// Lets its object's drags turn the nearest list above it.
    bool autoFindEnchanceScollView = false;

    /// Finds the graphics of the listed objects; before that `set_color` does nothing.
    void init();
    void set_color(Color color);
    /// Only kept: the items are drawn in the order of the pool.
    void set_depth(int depth) { _depth = depth; }
    int depth() const { return _depth; }

private:
    void FirstFrame() override;

    std::vector<Ref<Graphic>> graphics_;
    int _depth = -1;
};

/// Lets its object's drags turn a list.
class ScrollViewProDragItem final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<ScrollViewPro> esv;

private:
    void FirstFrame() override;
};
