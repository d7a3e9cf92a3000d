#include "ui/widgets/rich/QeltSpriteGraphic.h"

#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/Shader.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltSpriteGraphic);

void QeltSpriteGraphic::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields.Field("MQeltSpriteAsset", &QeltSpriteGraphic::MQeltSpriteAsset);
    fields.Field("_cellAmount", &QeltSpriteGraphic::cellAmount_);
    fields.Field("_speed", &QeltSpriteGraphic::speed_);
}

void QeltSpriteGraphic::SetMeshInfo(const MeshInfo* meshInfo) {
    meshInfo_ = meshInfo ? *meshInfo : MeshInfo();
    MarkMeshDirty();
}

MeshInfo& QeltSpriteGraphic::ClearMeshInfo() {
    meshInfo_.Clear();
    MarkMeshDirty();
    return meshInfo_;
}

Ref<Material> QeltSpriteGraphic::GetMaterial() {
    if (!ownMaterial_) {
        ownMaterial_ = Material::Create(Shader::Find("Qelt/Emoji"));
        ownMaterial_->SetFloat("_CellAmount", static_cast<float>(cellAmount_));
        ownMaterial_->SetFloat("_Speed", speed_);
        if (MQeltSpriteAsset && !MQeltSpriteAsset->IsStatic) ownMaterial_->EnableKeyword("EMOJI_ANIMATION");
    }
    return ownMaterial_;
}

void QeltSpriteGraphic::BuildMesh(UiMesh& mesh) {
    std::array<Vertex, 4> quad;
    for (size_t index = 0; index < meshInfo_.Vertices.size(); ++index) {
        const auto alpha = static_cast<uint8_t>(Maths::Clamp01(meshInfo_.Colors.at(index).a) * 255);
        quad[index % 4] = {meshInfo_.Vertices[index], {255, 255, 255, alpha}, meshInfo_.UVs.at(index)};
        if (index % 4 == 3) mesh.AddQuads(quad);
    }
}

}  // namespace Qelt::UI
