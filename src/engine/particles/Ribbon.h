#pragma once

#include "engine/particles/Band.h"

/// A line of some width through given points. Without a sprite, the material's main texture is laid along it once,
/// so its texture scale is the number of repeats and its offset scrolls them.
class Ribbon : public Band {
public:
    static void Describe(Fields& fields);

    std::vector<Vector3> points;
    /// The points are the object's own and move with it; otherwise they are the world's.
    bool local = false;

private:
    bool HasSomethingToDraw() const override { return points.size() > 1; }
    void ListStations(std::vector<Station>& stations) const override;
};
