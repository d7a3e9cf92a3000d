#pragma once

#include <span>
#include <vector>

#include "base/Describe.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// The outline of an object on the ground.
struct OutlineData {
    static void Describe(Fields& fields);

    OutlineData() = default;
    explicit OutlineData(std::span<const Vector3> vertices);

    std::vector<Vector3> outline;
    /// The y of `bounds` is the outline's z. Call `CalculateBounds` after changing the outline.
    Rect bounds;
    bool isSimplePolygon = true;
    bool isConvex = true;

    /// Does nothing if the outline is empty.
    void CalculateBounds();
    OutlineData Clone() const;
    std::vector<Vector3> GetCopy() const { return outline; }
    /// Rotates the outline about a vertical axis through `center`.
    void Rotate(float degree, Vector3 center);
    /// Also sets `isSimplePolygon` and `isConvex` to false.
    void Clear();

    /// Returns (0, 0, 0) if there is no such vertex.
    Vector3 GetVertexPos(int index) const { return Has(index) ? outline[index] : Vector3(); }
    void SetVertexPos(int index, Vector3 pos);
    /// Returns -1 if there is no vertex at that position.
    int GetVertexIndex(Vector3 pos) const;

private:
    bool Has(int index) const { return index >= 0 && index < std::ssize(outline); }
};

}  // namespace Qelt::Map
