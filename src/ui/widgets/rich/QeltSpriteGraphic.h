#pragma once

#include "engine/ui/graphics/Graphic.h"
#include "ui/widgets/rich/MeshInfo.h"
#include "ui/widgets/rich/QeltSpriteAsset.h"

namespace Qelt::UI {

/// Draws the pictures of one picture set (`QeltSpriteAsset`) for all texts below a `QeltTextManager`, in one mesh.
class QeltSpriteGraphic final : public Graphic {
public:
    static void Describe(Fields& fields);

    /// The pointer passes through the pictures, because they may be in front of links.
    QeltSpriteGraphic() { hitTarget = false; }

    Ref<QeltSpriteAsset> MQeltSpriteAsset;

    const MeshInfo& GetMeshInfo() const { return meshInfo_; }
    /// Null removes all pictures.
    void SetMeshInfo(const MeshInfo* meshInfo);
    /// Clears the mesh and returns it. The caller can fill the mesh again before the next drawing.
    MeshInfo& ClearMeshInfo();

    Ref<Texture> MainTexture() override { return MQeltSpriteAsset ? MQeltSpriteAsset->TexSource : nullptr; }
    /// The material is created at the first call. Later changes of the set do not affect it.
    Ref<Material> GetMaterial() override;

private:
    void BuildMesh(UiMesh& mesh) override;
    void WhenDestroyed() override { Destroy(ownMaterial_); }

    /// The number of frames in a row of the texture.
    int cellAmount_ = 1;
    /// Frames per second.
    float speed_ = 0;
    Ref<Material> ownMaterial_;
    MeshInfo meshInfo_;
};

}  // namespace Qelt::UI
