#pragma once

#include "engine/ui/graphics/Graphic.h"

class ScrollViewPro;

/// On the template of a `ScrollViewPro`: lets the list fade these objects' graphics with their distance from the front.
class ScrollViewProItem final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<SceneObject>> colorControlList;
    /// Whether this object's drags go to the list above it.
    bool autoFindEnchanceScollView = false;

    /// Looks the graphics up.
    void init();
    void set_color(Color color);
    /// Nothing reads it.
    void set_depth(int depth) { depth_ = depth; }

private:
    void FirstFrame() override;

    std::vector<Ref<Graphic>> graphics_;
    int depth_ = -1;
};

/// Passes the drags of its object to a list, wherever that is.
class ScrollViewProDragItem final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<ScrollViewPro> esv;

private:
    void FirstFrame() override;
};
