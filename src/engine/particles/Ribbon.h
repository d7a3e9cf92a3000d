#pragma once

#include "engine/particles/Band.h"

/// A band through given points. Without a sprite, the material's main texture is stretched over the length of the
/// ribbon. To repeat or scroll the texture, set the material's texture scale and offset. The texture needs
/// `TextureWrap::Repeat`, or the shader must repeat it.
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
