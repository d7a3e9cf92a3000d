/*
 * Implements the box operations on minimum and maximum corners, except for the transformation,
 * which works on centre and size.
 */
#include "engine/maths/Bounds.h"

#include "engine/maths/Matrix4.h"

bool Bounds::Intersects(const Bounds& other) const {
    const Vector3 low = ::Max(Min(), other.Min());
    const Vector3 high = ::Min(Max(), other.Max());
    return low.x <= high.x && low.y <= high.y && low.z <= high.z;
}

std::optional<float> Bounds::Raycast(const Ray& ray) const {
    const Vector3 toMin = Min() - ray.origin;
    const Vector3 toMax = Max() - ray.origin;
    // Each axis narrows the range of distances at which the ray is between the two faces. With
    // faces at 2 and 4 and a speed of 1 from 0, the range is 2 to 4. Starting at 0 excludes boxes
    // behind the origin.
    float enter = 0;
    float leave = Maths::kInfinity;
    for (int axis = 0; axis < 3; ++axis) {
        const float speed = ray.direction[axis];
        if (speed != 0) {
            enter = std::max(enter, std::min(toMin[axis] / speed, toMax[axis] / speed));
            // A ray parallel to the faces never crosses them, so it misses unless it starts
            // between them.
            leave = std::min(leave, std::max(toMin[axis] / speed, toMax[axis] / speed));
        } else if (toMin[axis] > 0 || toMax[axis] < 0) {
            return std::nullopt;
        }
    }
    return enter <= leave ? std::optional(enter) : std::nullopt;
}

void Bounds::Include(Vector3 point) { Include(Bounds{point, {}}); }

void Bounds::Include(const Bounds& other) { *this = FromMinMax(::Min(Min(), other.Min()), ::Max(Max(), other.Max())); }

Bounds Bounds::Transformed(const Matrix4& placement) const {
    Bounds result{placement.TransformPoint(center), {}};
    for (int axis = 0; axis < 3; ++axis) {
        const Vector3 edge = placement.columns[axis].XYZ() * size[axis];
        // Adding the absolute edge vectors covers every corner. A square of side 2, turned by 45
        // degrees, gets sides of about 2.83.
        result.size += ::Max(edge, -edge);
    }
    return result;
}
