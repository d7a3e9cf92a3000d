/*
 * Helpers for scene objects, text labels and materials. The two layer functions work as a pair:
 * the first records the layer of each object in a tree, and the second writes those layers back.
 * The other functions keep no state between calls.
 */
#include "map/kernel/SceneUtils.h"

#include <unordered_map>

#include "base/Immortal.h"
#include "engine/graphics/assets/Material.h"
#include "engine/scene/Layers.h"
#include "engine/text/WorldText.h"
#include "engine/ui/pointer/UiHits.h"
#include "map/kernel/MapDef.h"

namespace Qelt::Map {
namespace {

// Maps an object's instance id to the layer it had before the move. There is one table for the
// whole program, so a restore also discards what was recorded for another tree.
Immortal<std::unordered_map<int, int>> gFormerLayers;

void RestoreFormerLayers(SceneObject& object) {
    // `operator[]` inserts 0 for an id without an entry, so this lookup cannot fail.
    object.SetLayer((*gFormerLayers)[object.InstanceId()]);
    for (int index = 0; index < object.ChildCount(); ++index) RestoreFormerLayers(object.Child(index));
}

}  // namespace

// A second call for the same tree before the restore would record the layer set by the first call,
// and the original layers would be lost.
void LayerHelper::BeginSetLayerRecursively(SceneObject& gameObject, int layer) {
    (*gFormerLayers)[gameObject.InstanceId()] = gameObject.Layer();
    gameObject.SetLayer(layer);
    for (int index = 0; index < gameObject.ChildCount(); ++index)
        BeginSetLayerRecursively(gameObject.Child(index), layer);
}

void LayerHelper::RestoreLayerRecursively(SceneObject& gameObject) {
    RestoreFormerLayers(gameObject);
    // Clearing everything also drops the entries of objects that left the tree in the meantime.
    gFormerLayers->clear();
}

void Utils::SetLayerRecursively(Ref<SceneObject> go, int layerNumber) {
    if (go) Layers::SetRecursively(*go, layerNumber, Among::All);
}

void Utils::DestroyGameObject(Ref<Object> obj) {
    if (const Ref<SceneObject> inScene = obj.As<SceneObject>()) inScene->SetActive(false);
    Destroy(obj);
}

Ref<SceneObject> Utils::CreateTextGameObject(std::string name, std::string text, Color color, int fontSize,
                                             float xRot) {
    const Ref<SceneObject> object = SceneObject::Create(std::move(name));
    object->SetEulerAngles({xRot, 0, 0});
    const Ref<WorldText> label = object->AddComponent<WorldText>();
    label->text = std::move(text);
    label->color = color;
    label->fontSize = fontSize;
    return object;
}

void Utils::CopyRiverMaterial(Ref<Material> src, Ref<Material> target) {
    if (!src || !target) return;
    const ShaderSource& shader = Material::ShaderOf(src).Source();
    // The source's shader decides what is copied, so properties that only the target's shader has
    // keep their values.
    for (const auto& [name, fallback] : shader.properties) {
        if (name == MapDef::RIVER_TEXTURE_ALPHA_PROPERTY_NAME) continue;
        target->SetVector(name, src->GetVector(name));
        target->SetTexture(name, src->GetTexture(name));
    }
    target->SetTexture(Material::kMainTexture, src->GetTexture());
    // The loop above copies no scale or offset, so those of the main texture are copied
    // separately.
    target->SetTextureScale(Material::kMainTexture, src->TextureScale());
    target->SetTextureOffset(Material::kMainTexture, src->TextureOffset());
    for (const std::string& keyword : shader.keywords) {
        target->SetKeyword(keyword, src->IsKeywordOn(keyword));
    }
}

bool Utils::IsPointerOverUIObject(Vector2 position) { return static_cast<bool>(UiHits::FrontMost(position).object); }

}  // namespace Qelt::Map
