#include "ui/widgets/rich/QeltTextManager.h"

#include <algorithm>

namespace Qelt::UI {

REGISTER_TYPE(QeltTextManager);

void QeltTextManager::Describe(Fields& fields) { fields.Field("m_spriteGraphics", &QeltTextManager::spriteGraphics_); }

void QeltTextManager::Initialize() {
    for (const Ref<QeltSpriteGraphic>& graphic : spriteGraphics_) {
        if (!graphic || !graphic->MQeltSpriteAsset) continue;
        const auto [set, isNew] = IndexSpriteInfo.try_emplace(graphic->MQeltSpriteAsset->Id);
        if (!isNew) continue;
        for (const SpriteInforGroup& group : graphic->MQeltSpriteAsset->ListSpriteGroup) {
            if (!group.ListSpriteInfor.empty()) set->second.try_emplace(group.Tag, group);
        }
    }
}

const SpriteInforGroup* QeltTextManager::Find(int id, std::string_view name) const {
    const auto set = IndexSpriteInfo.find(id);
    if (set == IndexSpriteInfo.end()) return nullptr;
    const auto group = set->second.find(name);
    return group == set->second.end() ? nullptr : &group->second;
}

void QeltTextManager::UpdateTextInfo(const Graphic& text, int id, std::span<const SpriteTagInfo> tags) {
    const Ref<QeltSpriteGraphic> graphic = GraphicOf(id);
    if (!graphic) return;

    MeshInfo& mesh = meshes_[id][text.InstanceId()];
    mesh.Clear();
    const Matrix4 toGraphic = graphic->Owner().LocalToWorld().Inverse();
    for (const SpriteTagInfo& tag : tags) {
        if (tag.Id != id || !tag.Pos) continue;
        for (const Vector3 corner : *tag.Pos) mesh.Vertices.push_back(toGraphic.TransformPoint(corner));
        mesh.UVs.insert(mesh.UVs.end(), tag.UVs.begin(), tag.UVs.end());
    }
    mesh.Colors.assign(mesh.Vertices.size(), text.GetColor());
    if (mesh.Vertices.empty()) meshes_[id].erase(text.InstanceId());
    if (std::ranges::count(changedSets_, id) == 0) changedSets_.push_back(id);
}

void QeltTextManager::EachFrame() {
    const auto append = [](auto& all, const auto& more) { all.insert(all.end(), more.begin(), more.end()); };
    for (const int id : changedSets_) {
        const Ref<QeltSpriteGraphic> graphic = GraphicOf(id);
        if (!graphic) continue;
        MeshInfo& merged = graphic->ClearMeshInfo();
        for (const auto& [text, mesh] : meshes_[id]) {
            append(merged.Vertices, mesh.Vertices);
            append(merged.UVs, mesh.UVs);
            append(merged.Colors, mesh.Colors);
        }
    }
    changedSets_.clear();
}

Ref<QeltSpriteGraphic> QeltTextManager::GraphicOf(int id) const {
    const auto found = std::ranges::find_if(spriteGraphics_, [&](const Ref<QeltSpriteGraphic>& graphic) {
        return graphic && graphic->MQeltSpriteAsset && graphic->MQeltSpriteAsset->Id == id;
    });
    return found == spriteGraphics_.end() ? nullptr : *found;
}

}  // namespace Qelt::UI
