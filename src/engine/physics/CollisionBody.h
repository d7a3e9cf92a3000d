#pragma once

#include <memory>
#include <optional>

#include "engine/maths/Bounds.h"
#include "engine/maths/Quaternion.h"

class Mesh;

/// A shape with a position and rotation in the world. Its size cannot be changed. Wraps the collision library.
class CollisionBody {
public:
    struct Entry {
        float distance;
        Vector3 normal;
    };

    static std::unique_ptr<CollisionBody> Box(Vector3 size);
    /// Creates a capsule along the y axis. `length` is the distance between the centres of the end spheres; 0 makes a
    /// sphere.
    static std::unique_ptr<CollisionBody> Capsule(float radius, float length);
    /// Copies the triangles. If `mesh` is null or empty, the body is never hit.
    static std::unique_ptr<CollisionBody> Triangles(const Mesh* mesh, Vector3 scale);

    ~CollisionBody();

    void Place(Vector3 position, Quaternion rotation);

    /// `from` and `to` are distances along the ray and must be finite.
    std::optional<Entry> Cast(const Ray& ray, float from, float to) const;
    /// Returns `point` itself if it is inside the shape or the body is empty.
    Vector3 ClosestPoint(Vector3 point) const;
    bool Touches(const CollisionBody& other) const;

private:
    struct Parts;

    CollisionBody();

    std::unique_ptr<Parts> parts_;
};
