/*
 * Keeps four corner offsets and applies them when the mesh is built. Each setter goes through
 * `Change`, which stores the offset and requests a redraw, and `BuildMesh` reads it back through
 * `GetOffsetVector`.
 */
#pragma once

#include "engine/ui/graphics/RawImage.h"

namespace Qelt {

/// Draws a texture with a separate offset for each corner of its rect.
class UISkewImage : public RawImage {
public:
    static void Describe(Fields& fields);

    Vector3 OffsetLeftButtom() const { return leftBottom_; }
    Vector3 OffsetRightButtom() const { return rightBottom_; }
    Vector3 OffsetLeftTop() const { return leftTop_; }
    Vector3 OffsetRightTop() const { return rightTop_; }
    void SetOffsetLeftButtom(Vector3 offset) { Change(leftBottom_, offset); }
    void SetOffsetRightButtom(Vector3 offset) { Change(rightBottom_, offset); }
    void SetOffsetLeftTop(Vector3 offset) { Change(leftTop_, offset); }
    void SetOffsetRightTop(Vector3 offset) { Change(rightTop_, offset); }

private:
    // `corner` must be one of the four members below, since the mesh is built from those.
    void Change(Vector3& corner, Vector3 offset);
    Vector3 GetOffsetVector(int vertex) const;
    void BuildMesh(UiMesh& mesh) override;

    // Added to the corner's position, so a zero offset leaves the corner where the rect puts it.
    Vector3 leftBottom_;
    Vector3 rightBottom_;
    Vector3 leftTop_;
    Vector3 rightTop_;
};

}  // namespace Qelt
