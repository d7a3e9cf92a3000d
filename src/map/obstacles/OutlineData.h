#pragma once

#include <span>
#include <vector>

#include "base/Describe.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// A footprint on the ground.
struct OutlineData {
    static void Describe(Fields& fields);

    OutlineData() = default;
    explicit OutlineData(std::span<const Vector3> vertices);

    std::vector<Vector3> outline;
    /// Their y is the world's z. Only `CalculateBounds` brings them up to date.
    Rect bounds;
    bool isSimplePolygon = true;
    bool isConvex = true;

    /// Does nothing for an empty outline.
    void CalculateBounds();
    OutlineData Clone() const;
    std::vector<Vector3> GetCopy() const { return outline; }
    /// Turns the outline about the vertical through `center`.
    void Rotate(float degree, Vector3 center);
    /// `isSimplePolygon` and `isConvex` become false.
    void Clear();

    /// Zero for an index that the outline does not have.
    Vector3 GetVertexPos(int index) const { return Has(index) ? outline[index] : Vector3(); }
    void SetVertexPos(int index, Vector3 pos);
    /// -1 if no vertex is there.
    int GetVertexIndex(Vector3 pos) const;

private:
    bool Has(int index) const { return index >= 0 && index < std::ssize(outline); }
};

}  // namespace Qelt::Map
