#pragma once

#include "engine/ui/graphics/MeshModifier.h"

/// Lays a copy of the graphic, moved and in one colour, under it.
class Shadow : public MeshModifier {
public:
    static void Describe(Fields& fields);

    void ModifyMesh(UiMesh& mesh) override;

protected:
    Vector2 EffectDistance() const { return distance_; }
    /// Turns `mesh` into a triangle stream: one copy for each offset, in their order, and the mesh itself on top.
    void LayCopiesUnder(UiMesh& mesh, std::span<const Vector2> offsets) const;

private:
    Color color_{0, 0, 0, 0.5f};
    Vector2 distance_{1, -1};
    /// Whether the copy fades with the graphic's own alpha.
    bool useGraphicAlpha_ = true;
};
