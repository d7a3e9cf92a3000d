#pragma once

#include "engine/particles/FacingRenderer.h"

/// What ribbons and trails share: a band whose width and colour change evenly from its start to its end.
class Band : public FacingRenderer {
public:
    static void Describe(Fields& fields);

    /// Its left edge lies at the start.
    Ref<Sprite> sprite;
    float width = 1;
    Color color = Color::White();
    /// Left out, the band ends with the `width` of its start.
    std::optional<float> endWidth;
    /// Left out, the band ends with the `color` of its start.
    std::optional<Color> endColor;

    Bounds WorldBounds() const final;

protected:
    struct Station {
        Vector3 position;
        /// 0 at the start, 1 at the end.
        float along = 0;
    };

    /// Appends the points that the band runs through.
    virtual void ListStations(std::vector<Station>& stations) const = 0;

private:
    const std::vector<Station>& Stations() const;
    void Paint(Brush& brush) const final;
};
