#pragma once

#include "engine/ui/graphics/Graphic.h"
#include "ui/widgets/rich/MeshInfo.h"
#include "ui/widgets/rich/QeltSpriteAsset.h"

namespace Qelt::UI {

/// Draws, in one mesh, the pictures that all texts below a `QeltTextManager` show from one set.
class QeltSpriteGraphic final : public Graphic {
public:
    static void Describe(Fields& fields);

    /// The pictures lie over their texts, whose links must still be hit.
    QeltSpriteGraphic() { hitTarget = false; }

    Ref<QeltSpriteAsset> MQeltSpriteAsset;

    const MeshInfo& GetMeshInfo() const { return meshInfo_; }
    /// Null leaves the graphic without pictures.
    void SetMeshInfo(const MeshInfo* meshInfo);
    /// To be filled anew before the next drawing.
    MeshInfo& ClearMeshInfo();

    Ref<Texture> MainTexture() override { return MQeltSpriteAsset ? MQeltSpriteAsset->TexSource : nullptr; }
    /// Made once: later changes of the set do not reach it.
    Ref<Material> GetMaterial() override;

private:
    void BuildMesh(UiMesh& mesh) override;
    void WhenDestroyed() override { Destroy(ownMaterial_); }

    /// The frames in a row of the texture.
    int cellAmount_ = 1;
    /// How many frames are shown a second.
    float speed_ = 0;
    Ref<Material> ownMaterial_;
    MeshInfo meshInfo_;
};

}  // namespace Qelt::UI
