#include "engine/navigation/NavigationGround.h"

#include "base/Immortal.h"
#include "engine/graphics/Primitives.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"

REGISTER_TYPE(NavigationGround);

namespace {

Immortal<std::vector<Ref<NavigationGround>>> gRunningGrounds;

constexpr Vector3 kReachOfAGround{3, 2, 3};

void AddPlaced(const Mesh& mesh, const Matrix4& toWorld, std::vector<Mesh::Triangle>& triangles) {
    for (const auto& [a, b, c] : mesh.Triangles())
        triangles.push_back({toWorld.TransformPoint(a), toWorld.TransformPoint(b), toWorld.TransformPoint(c)});
}

std::vector<Mesh::Triangle> SolidTrianglesBelow(const SceneObject& root) {
    std::vector<Mesh::Triangle> triangles;
    for (const Ref<Collider>& collider : root.GetComponentsBelow<Collider>(Among::Active)) {
        if (!collider->Enabled() || collider->isTrigger) continue;
        const Matrix4& toWorld = collider->Owner().LocalToWorld();
        if (const Ref<BoxCollider> box = collider.As<BoxCollider>()) {
            const auto [center, size] = box->LocalBounds();
            AddPlaced(*Primitives::MeshOf(Primitives::Shape::Cube), toWorld * Matrix4::Compose(center, {}, size),
                      triangles);
        } else if (const Ref<MeshCollider> surface = collider.As<MeshCollider>(); surface && surface->mesh) {
            AddPlaced(*surface->mesh, toWorld, triangles);
        }
    }
    return triangles;
}

}  // namespace

void NavigationGround::Describe(Fields& fields) { fields.Field("margin", &NavigationGround::margin); }

MeshPlace NavigationGround::PlaceNear(Vector3 point) {
    MeshPlace nearest;
    for (const Ref<NavigationGround>& ground : *gRunningGrounds) {
        const std::optional<PolygonPoint> found = ground->WalkableMesh()->Nearest(point, kReachOfAGround);
        if (found && (nearest.mesh.expired() || Distance(found->point, point) < Distance(nearest.at.point, point)))
            nearest = {ground->WalkableMesh(), *found};
    }
    return nearest;
}

NavigationGround::NavigationGround() = default;

NavigationGround::~NavigationGround() = default;

const std::shared_ptr<NavigationMesh>& NavigationGround::WalkableMesh() {
    if (!mesh_) mesh_ = std::make_shared<NavigationMesh>(SolidTrianglesBelow(Owner()), margin);
    return mesh_;
}

void NavigationGround::WhenEnabled() { gRunningGrounds->emplace_back(this); }

void NavigationGround::WhenDisabled() {
    std::erase(*gRunningGrounds, Ref(this));
    mesh_.reset();
}
