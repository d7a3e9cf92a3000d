#pragma once

#include <map>
#include <optional>

#include "engine/graphics/assets/Mesh.h"
#include "map/models/Placement.h"
#include "map/quads/RenderObjectToTexture.h"

namespace Qelt::Map {

/// Pools flat quads that show pictures of model templates from above. All quads of a template share one picture, which
/// is rendered when the first quad is created.
class ModelTemplateRenderToTextureGameObjectManager {
public:
    explicit ModelTemplateRenderToTextureGameObjectManager(Ref<SceneObject> parent) : parent_(parent) {}

    /// Returns an active quad slightly above the placement's position, or null if the template is unknown.
    Ref<SceneObject> Require(int modelTemplateID, const Placement& placement);
    void Release(int modelTemplateID, SceneObject& quad);
    /// Renders all pictures again. The camera's distance from the model is `cameraExtraDistance`, but at least 10.
    void Update(float cameraExtraDistance);
    /// Destroys the unused quads and all pictures. The callers still own the quads in use.
    void OnDestroy();

    /// Creates a quad with its own mesh and material. `DestroyObject` destroys the quad, the mesh and the material.
    static Ref<SceneObject> CreateGameObject(Ref<Texture> texture, Vector3 min, Vector3 max);
    static Ref<Mesh> CreateMesh(Vector3 min, Vector3 max);
    static void DestroyObject(Ref<SceneObject> quad);

private:
    struct TemplatePicture {
        Ref<RenderTexture> texture;
        std::vector<Ref<SceneObject>> idleQuads;
    };

    Ref<SceneObject> CreateRenderTextureAndGameObject(int modelTemplateID);
    void TakePicture(SceneObject& model, Ref<RenderTexture> target, float distance);

    Ref<SceneObject> parent_;
    std::optional<RenderObjectToTexture> renderer_;
    std::map<int, TemplatePicture> pictures_;
};

}  // namespace Qelt::Map
