/*
 * Lets the touched renderers add their geometry a second time, then swaps the state of the added
 * runs for the projector's own. The matrix from WorldToBox serves both to find these renderers and
 * to place the projection in the shader.
 */
#include "engine/graphics/Projector.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Projector);

void Projector::Describe(Fields& fields) {
    fields.Field("orthographicSize", &Projector::orthographicSize);
    fields.Field("aspectRatio", &Projector::aspectRatio);
    fields.Field("nearClip", &Projector::nearClip);
    fields.Field("farClip", &Projector::farClip);
    fields.Field("ignoredLayers", &Projector::ignoredLayers);
    fields.Field("sortingOrder", &Projector::sortingOrder);
    fields.Field("material", &Projector::material);
}

Projector::~Projector() { Destroy(overrides_); }

std::optional<DrawOrder> Projector::OrderFor(const Camera& camera) {
    // A box without volume has no inverse matrix. The negated test also rejects NaN.
    if (!material || !(orthographicSize * aspectRatio > 0 && farClip > nearClip)) return std::nullopt;
    return DrawOrder{sortingOrder, camera.farClip, false, InstanceId()};
}

void Projector::Draw(const Camera& camera, DrawList& list) {
    const Matrix4 worldToBox = WorldToBox();
    // Holds the matrix apart from `material`, so that several projectors can share one material.
    if (!overrides_) overrides_ = Material::Create(nullptr);
    overrides_->SetMatrix("_WorldToProjector", worldToBox);

    const Bounds box{Vector3::One() / 2, Vector3::One()};
    const std::span<DrawList::Run> runs = list.AddSeparateRuns([&] {
        for (Drawable* drawable : AllRunning()) {
            auto* const renderer = dynamic_cast<Renderer*>(drawable);
            // With ignoredLayers 5, layers 0 and 2 are skipped. OrderFor must be asked before
            // Draw, as it turns away a MeshRenderer that has no mesh.
            if (!renderer || (ignoredLayers >> renderer->Owner().Layer() & 1) || !renderer->OrderFor(camera)) continue;
            if (renderer->WorldBounds().Transformed(worldToBox).Intersects(box)) renderer->Draw(camera, list);
        }
    });
    for (DrawList::Run& run : runs)
        run.state = {.material = material, .overrides = overrides_, .topology = run.state.topology};
}

Matrix4 Projector::WorldToBox() const {
    const Vector2 half{orthographicSize * aspectRatio, orthographicSize};
    // With the default values, the box starts at (-10, -10, 0.1) relative to the object, before
    // rotation, and measures 20 x 20 x 99.9.
    const Vector3 corner = Owner().Position() + Owner().Rotation() * Vector3::FromXY(-half, nearClip);
    return Matrix4::Compose(corner, Owner().Rotation(), Vector3::FromXY(half * 2, farClip - nearClip)).Inverse();
}
