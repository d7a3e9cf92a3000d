/*
 * Keeps the triangle body between calls and builds it again only for a changed mesh or scale,
 * while the placement is refreshed each time.
 */
#include "engine/physics/MeshCollider.h"

#include "engine/graphics/assets/Mesh.h"
#include "engine/physics/CollisionBody.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(MeshCollider);

void MeshCollider::Describe(Fields& fields) {
    Collider::Describe(fields);
    fields.Field("mesh", &MeshCollider::mesh);
}

Bounds MeshCollider::WorldBounds() const {
    return (mesh ? mesh->LocalBounds() : Bounds()).Transformed(Owner().LocalToWorld());
}

const CollisionBody& MeshCollider::Body() const {
    const Inputs inputs = mesh ? Inputs{mesh.InstanceId(), mesh->Revision(), Owner().WorldScale()} : Inputs();
    // Without a mesh, the inputs equal the initial `inputs_`, so the first call needs the check
    // for a missing body.
    if (!body_ || inputs != inputs_) {
        inputs_ = inputs;
        body_ = CollisionBody::Triangles(mesh.Get(), inputs.scale);
    }
    body_->Place(Owner().Position(), Owner().Rotation());
    return *body_;
}
