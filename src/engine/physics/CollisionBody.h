#pragma once

#include <memory>
#include <optional>

#include "engine/maths/Bounds.h"
#include "engine/maths/Quaternion.h"

class Mesh;

/// A shape at a place in the world, and the geometry of meeting it. Its lengths are the world's: it has no scale.
class CollisionBody {
public:
    struct Entry {
        float distance;
        Vector3 normal;
    };

    static std::unique_ptr<CollisionBody> Box(Vector3 size);
    /// Along y; `length` lies between the centres of the ends, so 0 makes a sphere.
    static std::unique_ptr<CollisionBody> Capsule(float radius, float length);
    /// A copy of the triangles. Without a mesh, or without triangles, the body meets nothing.
    static std::unique_ptr<CollisionBody> Triangles(const Mesh* mesh, Vector3 scale);

    ~CollisionBody();

    void Place(Vector3 position, Quaternion rotation);

    /// Between two finite distances along the ray.
    std::optional<Entry> Cast(const Ray& ray, float from, float to) const;
    /// The point itself if it lies inside, or if there is no shape.
    Vector3 ClosestPoint(Vector3 point) const;
    bool Touches(const CollisionBody& other) const;

private:
    struct Parts;

    CollisionBody();

    std::unique_ptr<Parts> parts_;
};
