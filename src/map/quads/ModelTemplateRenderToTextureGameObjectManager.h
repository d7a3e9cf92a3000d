#pragma once

#include <map>
#include <optional>

#include "engine/graphics/assets/Mesh.h"
#include "map/models/Placement.h"
#include "map/quads/RenderObjectToTexture.h"

namespace Qelt::Map {

/// Flat quads that show a template as it looks from above. Each template's picture is taken once, when its first quad
/// is asked for, and quads are used again.
class ModelTemplateRenderToTextureGameObjectManager {
public:
    explicit ModelTemplateRenderToTextureGameObjectManager(Ref<SceneObject> parent) : parent_(parent) {}

    /// A quad that is switched on, and lifted a little off the ground. Empty for an unknown template.
    Ref<SceneObject> Require(int modelTemplateID, const Placement& placement);
    void Release(int modelTemplateID, SceneObject& quad);
    /// Takes all pictures again, from at least 10 away.
    void Update(float cameraExtraDistance);
    /// Quads that are still in use stay their users'.
    void OnDestroy();

    /// Makes a quad with a mesh and a material of its own, which `DestroyObject` ends too.
    static Ref<SceneObject> CreateGameObject(Ref<Texture> texture, Vector3 min, Vector3 max);
    static Ref<Mesh> CreateMesh(Vector3 min, Vector3 max);
    static void DestroyObject(Ref<SceneObject> quad);

private:
    struct Likeness {
        Ref<RenderTexture> texture;
        std::vector<Ref<SceneObject>> idleQuads;
    };

    Ref<SceneObject> CreateRenderTextureAndGameObject(int modelTemplateID);
    void TakePicture(SceneObject& model, Ref<RenderTexture> target, float distance);

    Ref<SceneObject> parent_;
    /// Made when a picture is taken, which most maps never need.
    std::optional<RenderObjectToTexture> renderer_;
    std::map<int, Likeness> likenesses_;
};

}  // namespace Qelt::Map
