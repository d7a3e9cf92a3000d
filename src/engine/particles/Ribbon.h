#pragma once

#include "engine/particles/Band.h"

/// A band through given points. Without a sprite, the material's main texture covers its length once; set the texture's
/// scale to repeat it and its offset to scroll it.
class Ribbon : public Band {
public:
    static void Describe(Fields& fields);

    std::vector<Vector3> points;
    /// If true, `points` are in the object's local space, otherwise in world space.
    bool local = false;

private:
    bool HasSomethingToDraw() const override { return points.size() > 1; }
    void CollectPath(std::vector<PathPoint>& path) const override;
};
