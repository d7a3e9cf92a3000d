#pragma once

#include "engine/ui/graphics/MeshModifier.h"

/// Draws a moved copy of the graphic in one colour behind the graphic.
class Shadow : public MeshModifier {
public:
    static void Describe(Fields& fields);

    void ModifyMesh(UiMesh& mesh) override;

protected:
    Vector2 EffectDistance() const { return distance_; }
    /// Inserts one copy of the mesh for each offset, in this order, before the original. Afterwards, no triangles share
    /// vertices.
    void AddCopiesBehind(UiMesh& mesh, std::span<const Vector2> offsets) const;

private:
    Color color_{0, 0, 0, 0.5f};
    Vector2 distance_{1, -1};
    /// If true, the alpha of the graphic also applies to the copy.
    bool useGraphicAlpha_ = true;
};
