#pragma once

#include "engine/particles/FacingRenderer.h"

/// Base of ribbons and trails: a band whose width and colour change linearly from its start to its end.
class Band : public FacingRenderer {
public:
    static void Describe(Fields& fields);

    /// The sprite's left edge is at the band's start.
    Ref<Sprite> sprite;
    float width = 1;
    Color color = Color::White();
    /// If empty, the width is constant.
    std::optional<float> endWidth;
    /// If empty, the colour is constant.
    std::optional<Color> endColor;

    Bounds WorldBounds() const final;

protected:
    struct PathPoint {
        Vector3 position;
        /// 0 at the start, 1 at the end.
        float along = 0;
    };

    /// Appends the points of the band's centre line.
    virtual void CollectPath(std::vector<PathPoint>& path) const = 0;

private:
    const std::vector<PathPoint>& Path() const;
    void Paint(Brush& brush) const final;
};
