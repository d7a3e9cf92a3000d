/*
 * Wraps Bullet's shape tests so that a single placed shape can be tested against rays, points and
 * other bodies without a physics world. A factory creates the body, `Place` positions it, and the
 * queries then use that placement. `Cast` relies on Bullet's ray test. `ClosestPoint` and
 * `Touches` split the shape into convex pieces and measure the gap to each piece with GJK. A body
 * without triangles has no shape, which the queries check first.
 */
#include "engine/physics/CollisionBody.h"

#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpaPenetrationDepthSolver.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkPairDetector.h>
#include <BulletCollision/NarrowPhaseCollision/btPointCollector.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <btBulletCollisionCommon.h>

#include <functional>

#include "engine/graphics/assets/Mesh.h"

namespace {

btVector3 ToBullet(Vector3 vector) { return {vector.x, vector.y, vector.z}; }
Vector3 FromBullet(const btVector3& vector) { return {vector.x(), vector.y(), vector.z()}; }
btTransform TransformAt(Vector3 position) { return btTransform(btQuaternion::getIdentity(), ToBullet(position)); }

using PieceVisitor = std::function<void(const btConvexShape&)>;

// Passes each triangle that Bullet reports to a visitor, as a convex shape. That shape exists only
// during the visit, so a visitor must not keep a reference to it.
class TriangleVisits final : public btTriangleCallback {
public:
    explicit TriangleVisits(const PieceVisitor& visit) : visit_(visit) {}

    void processTriangle(btVector3* corners, int /*part*/, int /*index*/) override {
        btTriangleShape triangle(corners[0], corners[1], corners[2]);
        // Bullet gives convex shapes a margin by default, which would make the flat triangle
        // thicker.
        triangle.setMargin(0);
        visit_(triangle);
    }

private:
    const PieceVisitor& visit_;
};

/// Returns the distance between two shapes, negative if they overlap, and the closest point on `second`.
btPointCollector GapBetween(const btConvexShape& first, const btTransform& firstPlace, const btConvexShape& second,
                            const btTransform& secondPlace) {
    btVoronoiSimplexSolver simplex;
    // GJK alone measures the gap between separate shapes. This solver finds the depth of
    // overlapping ones, which gives the negative distances.
    btGjkEpaPenetrationDepthSolver depth;
    btGjkPairDetector::ClosestPointInput places;
    places.m_transformA = firstPlace;
    places.m_transformB = secondPlace;
    btPointCollector gap;
    btGjkPairDetector(&first, &second, &simplex, &depth).getClosestPoints(places, gap, nullptr);
    return gap;
}

}  // namespace

struct CollisionBody::Parts {
    /// `shape` refers to these triangles, so they must be destroyed after `shape`.
    std::unique_ptr<btTriangleMesh> triangles;
    // Null for an empty body. Members are destroyed in reverse order, so this one has to be
    // declared after `triangles`.
    std::unique_ptr<btCollisionShape> shape;
    btTransform place = btTransform::getIdentity();

    /// Calls `visit` with the shape itself if it is convex. Otherwise calls `visit` with each triangle whose bounding
    /// box overlaps the given box.
    void ForEachPiece(const btVector3& min, const btVector3& max, const PieceVisitor& visit) const {
        if (shape->isConvex()) return visit(static_cast<const btConvexShape&>(*shape));
        TriangleVisits visits(visit);
        static_cast<const btConcaveShape&>(*shape).processAllTriangles(&visits, min, max);
    }

    void ForEachPieceNear(const btCollisionShape& other, const btTransform& otherPlace,
                          const PieceVisitor& visit) const {
        btVector3 min, max;
        // The triangles are stored in this shape's own frame, so the other shape's bounding box is
        // computed in that frame too.
        other.getAabb(place.inverseTimes(otherPlace), min, max);
        ForEachPiece(min, max, visit);
    }
};

CollisionBody::CollisionBody() : parts_(std::make_unique<Parts>()) {}

CollisionBody::~CollisionBody() = default;

std::unique_ptr<CollisionBody> CollisionBody::Box(Vector3 size) {
    std::unique_ptr<CollisionBody> body(new CollisionBody);
    // Bullet expects half extents: a size of 2 reaches 1 to either side of the origin.
    body->parts_->shape = std::make_unique<btBoxShape>(ToBullet(size / 2));
    body->parts_->shape->setMargin(0);
    return body;
}

std::unique_ptr<CollisionBody> CollisionBody::Capsule(float radius, float length) {
    std::unique_ptr<CollisionBody> body(new CollisionBody);
    // The margin is left alone here, because Bullet uses the margin of a capsule as its radius.
    body->parts_->shape = std::make_unique<btCapsuleShape>(radius, length);
    return body;
}

std::unique_ptr<CollisionBody> CollisionBody::Triangles(const Mesh* mesh, Vector3 scale) {
    std::unique_ptr<CollisionBody> body(new CollisionBody);
    if (!mesh) return body;
    auto triangles = std::make_unique<btTriangleMesh>();
    // The scale goes into the corners because `Place` sets only position and rotation. Another
    // scale needs another body.
    for (const auto& [a, b, c] : mesh->Triangles())
        triangles->addTriangle(ToBullet(Scale(a, scale)), ToBullet(Scale(b, scale)), ToBullet(Scale(c, scale)));
    if (triangles->getNumTriangles() == 0) return body;
    body->parts_->shape = std::make_unique<btBvhTriangleMeshShape>(triangles.get(), /*useQuantizedAabb=*/false);
    // Moving the pointer does not move the triangle mesh itself, so the shape's reference to it
    // stays valid.
    body->parts_->triangles = std::move(triangles);
    return body;
}

void CollisionBody::Place(Vector3 position, Quaternion rotation) {
    parts_->place = btTransform(btQuaternion(rotation.x, rotation.y, rotation.z, rotation.w), ToBullet(position));
}

std::optional<CollisionBody::Entry> CollisionBody::Cast(const Ray& ray, float from, float to) const {
    if (!parts_->shape) return std::nullopt;
    const btTransform start = TransformAt(ray.PointAt(from));
    const btTransform end = TransformAt(ray.PointAt(to));
    // Bullet reports a hit together with an object, but takes the shape and the placement from the
    // other arguments. A default object is therefore enough.
    btCollisionObject object;
    btCollisionWorld::ClosestRayResultCallback nearest(start.getOrigin(), end.getOrigin());
    // The default algorithm is less exact: a ray that grazes a capsule could get a hit point outside the capsule.
    nearest.m_flags |= btTriangleRaycastCallback::kF_UseGjkConvexCastRaytest;
    btCollisionWorld::rayTestSingle(start, end, &object, parts_->shape.get(), parts_->place, nearest);
    if (!nearest.hasHit()) return std::nullopt;
    // The fraction refers to the tested part of the ray. A fraction of 0.25 between 10 and 30
    // gives a distance of 15.
    return Entry{Maths::Lerp(from, to, nearest.m_closestHitFraction), FromBullet(nearest.m_hitNormalWorld)};
}

Vector3 CollisionBody::ClosestPoint(Vector3 point) const {
    if (!parts_->shape) return point;
    const btSphereShape dot(0);
    // A box of this size makes `ForEachPiece` visit all triangles.
    const btVector3 farAway(BT_LARGE_FLOAT, BT_LARGE_FLOAT, BT_LARGE_FLOAT);
    btPointCollector nearest;
    parts_->ForEachPiece(-farAway, farAway, [&](const btConvexShape& piece) {
        // The piece is passed as the second shape, because the gap holds the closest point on the
        // second one.
        const btPointCollector gap = GapBetween(dot, TransformAt(point), piece, parts_->place);
        if (gap.m_distance < nearest.m_distance) nearest = gap;
    });
    // At a distance of 0 or less the point is on or inside the shape, so it is its own closest
    // point.
    return nearest.m_hasResult && nearest.m_distance > 0 ? FromBullet(nearest.m_pointInWorld) : point;
}

bool CollisionBody::Touches(const CollisionBody& other) const {
    const Parts& own = *parts_;
    const Parts& others = *other.parts_;
    if (!own.shape || !others.shape) return false;
    bool touches = false;
    own.ForEachPieceNear(*others.shape, others.place, [&](const btConvexShape& ownPiece) {
        // Bullet's triangle callback cannot stop the iteration, so the remaining pieces are
        // skipped here.
        if (touches) return;
        // Searches with the bounds of this one piece, so that a triangle is compared only with
        // triangles near it and not with the whole other mesh.
        others.ForEachPieceNear(ownPiece, own.place, [&](const btConvexShape& otherPiece) {
            touches = touches || GapBetween(ownPiece, own.place, otherPiece, others.place).m_distance <= 0;
        });
    });
    return touches;
}
