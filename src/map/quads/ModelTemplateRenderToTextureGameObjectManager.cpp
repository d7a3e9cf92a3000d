/*
 * Shows models as flat quads on the ground, each textured with a picture of its template's model.
 * `Require` takes an idle quad or creates one, and `Release` makes it idle again. The picture is
 * taken with the first quad of a template and shared by later ones, so `Update` refreshes all of
 * them by rendering into the same texture. Quads in use are not tracked here: `OnDestroy` destroys
 * the idle ones and the textures, so quads should be released before it runs.
 */
#include "map/quads/ModelTemplateRenderToTextureGameObjectManager.h"

#include "engine/graphics/MeshRenderer.h"
#include "map/kernel/Map.h"
#include "map/kernel/SceneUtils.h"
#include "map/models/GameObjectBoundsCalculator.h"

namespace Qelt::Map {
namespace {

using QuadManager = ModelTemplateRenderToTextureGameObjectManager;

constexpr int kPictureSize = 512;
constexpr float kCameraDistance = 40;
constexpr float kMinCameraDistance = 10;
// Keeps a quad from lying in exactly the same plane as ground at the height of its placement.
constexpr Vector3 kQuadLift{0, 0.05f, 0};

/// Returns a model of the template at the origin. Empty if the template is unknown.
PooledObject BorrowModel(int modelTemplateID) {
    const Map& map = Map::Current();
    const auto* shown = map.FindObject<ModelTemplate>(modelTemplateID);
    return shown ? map.view().reusableGameObjectPool().Require(shown->GetLODPrefabPath(0)) : PooledObject();
}

}  // namespace

Ref<SceneObject> QuadManager::Require(int modelTemplateID, const Placement& placement) {
    // Also creates an entry for an unknown template. `Update` skips such an entry because it has
    // no texture.
    std::vector<Ref<SceneObject>>& idle = pictures_[modelTemplateID].idleQuads;
    Ref<SceneObject> quad;
    if (!idle.empty()) {
        quad = idle.back();
        idle.pop_back();
    }
    if (!quad) quad = CreateRenderTextureAndGameObject(modelTemplateID);
    if (!quad) return nullptr;
    // Places the quad before activating it, so that a reused quad does not appear at its previous
    // position.
    Placement{placement.position + kQuadLift, placement.rotation, placement.scale}.ApplyTo(*quad);
    quad->SetActive(true);
    return quad;
}

void QuadManager::Release(int modelTemplateID, SceneObject& quad) {
    pictures_[modelTemplateID].idleQuads.emplace_back(quad);
    quad.SetActive(false);
    // Detaches the quad, so that an idle quad is not left in the hierarchy where it was last used.
    quad.SetParent(nullptr);
}

Ref<SceneObject> QuadManager::CreateRenderTextureAndGameObject(int modelTemplateID) {
    const PooledObject model = BorrowModel(modelTemplateID);
    if (!model) return nullptr;
    // A reference, so that the new texture is stored in `pictures_` and later quads of the
    // template find it.
    Ref<RenderTexture>& texture = pictures_[modelTemplateID].texture;
    if (!texture) {
        texture = RenderTexture::Create(model->Name(), kPictureSize, kPictureSize);
        TakePicture(*model, texture, kCameraDistance);
    }
    const Bounds bounds = GameObjectBoundsCalculator::CalculateBounds(model.Get(), /*resetTransform=*/false);
    return CreateGameObject(texture, bounds.Min(), bounds.Max());
}

void QuadManager::Update(float cameraExtraDistance) {
    for (const auto& [id, picture] : pictures_) {
        if (const PooledObject model = picture.texture ? BorrowModel(id) : PooledObject())
            TakePicture(*model, picture.texture, std::max(cameraExtraDistance, kMinCameraDistance));
    }
}

void QuadManager::TakePicture(SceneObject& model, Ref<RenderTexture> target, float distance) {
    if (!renderer_) renderer_.emplace(nullptr, parent_);
    renderer_->Render(model, {.cameraExtraDistance = distance, .target = target, .hasLight = true});
}

Ref<SceneObject> QuadManager::CreateGameObject(Ref<Texture> texture, Vector3 min, Vector3 max) {
    const Ref<Material> material = Material::Create(Shader::Find("Unlit/Transparent"));
    material->SetTexture(Material::kMainTexture, texture);
    const Ref<SceneObject> quad = SceneObject::Create("RenderTextureGameObject");
    quad->SetParent(Map::Current().root(), Keep::World);
    const Ref<MeshRenderer> renderer = quad->AddComponent<MeshRenderer>();
    renderer->mesh = CreateMesh(min, max);
    renderer->SetSharedMaterial(material);
    return quad;
}

Ref<Mesh> QuadManager::CreateMesh(Vector3 min, Vector3 max) {
    std::vector<Vertex> corners;
    for (Vertex corner : QuadOf(Rect::FromMinSize(min.XZ(), (max - min).XZ()), {0, 0, 1, 1})) {
        // The quad is built upright from x and z values, and the swap lays it flat: (2, 3, 0)
        // becomes (2, 0, 3).
        std::swap(corner.position.y, corner.position.z);
        corners.push_back(corner);
    }
    const Ref<Mesh> mesh = Mesh::Create("RenderTextureGameObject");
    mesh->SetVertices(std::move(corners));
    mesh->SetIndices({0, 1, 2, 0, 2, 3});
    // Must follow the vertices and indices, from which the normals are derived.
    mesh->ComputeNormals();
    return mesh;
}

void QuadManager::DestroyObject(Ref<SceneObject> quad) {
    if (const Ref<MeshRenderer> renderer = quad ? quad->GetComponent<MeshRenderer>() : nullptr) {
        // `CreateGameObject` makes a material and a mesh for each quad, so they go with it. The
        // texture is left alone, because other quads of the template share it.
        Utils::DestroyGameObject(renderer->SharedMaterial());
        Utils::DestroyGameObject(renderer->mesh);
    }
    Utils::DestroyGameObject(quad);
}

void QuadManager::OnDestroy() {
    // Empties `pictures_` before destroying anything, so a second call finds nothing left to
    // destroy.
    for (const auto& [id, picture] : std::exchange(pictures_, {})) {
        std::ranges::for_each(picture.idleQuads, &DestroyObject);
        Utils::DestroyGameObject(picture.texture);
    }
    if (renderer_) renderer_->OnDestroy();
    renderer_.reset();
}

}  // namespace Qelt::Map
