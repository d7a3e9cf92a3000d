/*
 * Turns the given points into a world-space path whose `along` values grow with distance.
 */
#include "engine/particles/Ribbon.h"

#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Ribbon);

void Ribbon::Describe(Fields& fields) {
    Band::Describe(fields);
    fields.Field("points", &Ribbon::points);
    fields.Field("local", &Ribbon::local);
}

void Ribbon::CollectPath(std::vector<PathPoint>& path) const {
    float length = 0;
    for (const Vector3 point : points) {
        const Vector3 position = local ? Owner().PointToWorld(point) : point;
        if (!path.empty()) length += Distance(path.back().position, position);
        path.push_back({position, length});
    }
    // The total length is known only now. Points at distances 0, 1 and 4 get 0, 0.25 and 1.
    for (PathPoint& pathPoint : path) pathPoint.along = Maths::InverseLerp(0, length, pathPoint.along);
}
