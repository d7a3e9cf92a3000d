#include "developer/viewers/RegionPlanes.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/text/WorldText.h"
#include "map/kernel/SceneUtils.h"

namespace Qelt::Map {
namespace {

constexpr int kMaxRegions = 1 << 16;
/// Higher than the sorting orders of all planes, so that the labels are drawn on top of the planes.
constexpr int kRegionLabelOrder = 2 * kMaxRegions;

Ref<Mesh> CreateUnitQuad() {
    const Ref<Mesh> quad = Mesh::Create("Region");
    quad->SetVertices({{{-0.5f, 0, -0.5f}}, {{-0.5f, 0, 0.5f}}, {{0.5f, 0, 0.5f}}, {{0.5f, 0, -0.5f}}});
    quad->SetIndices({0, 1, 2, 0, 2, 3});
    return quad;
}

}  // namespace

std::optional<Vector2Int> RegionPlanes::CountRegions(Vector2 area, Vector2 regionSize) {
    if (!(regionSize.x > 0 && regionSize.y > 0)) {
        Log::Error(Format("A region must have a size above 0, not {0} by {1}", regionSize.x, regionSize.y));
        return std::nullopt;
    }
    return Vector2Int{std::max(Maths::CeilToInt(area.x / regionSize.x), 0),
                      std::max(Maths::CeilToInt(area.y / regionSize.y), 0)};
}

bool RegionPlanes::MayShow(Vector2Int regions) {
    if (int64_t{regions.x} * regions.y <= kMaxRegions) return true;
    Log::Error(
        Format("{0} by {1} regions are more than the {2} that a viewer shows", regions.x, regions.y, kMaxRegions));
    return false;
}

RegionPlanes::RegionPlanes(std::string rootName, std::string_view shaderName, Vector2 regionSize)
    : root_(SceneObject::Create(std::move(rootName))),
      shader_(Shader::Find(shaderName)),
      regionSize_(regionSize),
      quad_(CreateUnitQuad()) {}

RegionPlanes::~RegionPlanes() {
    Utils::DestroyGameObject(root_);
    Destroy(quad_);
    for (const auto& [number, shade] : shades_) Destroy(shade.material);
}

void RegionPlanes::SetVisible(bool visible) {
    if (root_) root_->SetActive(visible);
}

Vector3 RegionPlanes::CenterOf(int x, int y, float height) const {
    return {(x + 0.5f) * regionSize_.x, height, (y + 0.5f) * regionSize_.y};
}

void RegionPlanes::Add(int x, int y, Vector3 position, int shade, Color color) {
    auto& [material, sortingOrder] = shades_[shade];
    if (!material) {
        material = Material::Create(shader_);
        material->SetColor(Material::kMainColor, color);
        sortingOrder = kRegionLabelOrder - static_cast<int>(shades_.size());
    }
    const Ref<SceneObject> plane = SceneObject::Create(Format("Region_{0}_{1}", x, y), root_);
    plane->SetPosition(position);
    plane->SetLocalScale({regionSize_.x, 1, regionSize_.y});
    const Ref<MeshRenderer> renderer = plane->AddComponent<MeshRenderer>();
    renderer->mesh = quad_;
    renderer->SetSharedMaterial(material);
    renderer->sortingOrder = sortingOrder;
}

Ref<WorldText> CreateRegionLabel(std::string name, std::string text, Vector3 place, int fontSize, float scale) {
    constexpr Color kTextColor = Color32{0x22, 0x30, 0x4A}.ToColor();
    const auto label = Utils::CreateTextGameObject(std::move(name), std::move(text), kTextColor, fontSize, /*xRot=*/45);
    label->SetPosition({place.x, 20, place.z});
    label->SetLocalScale(Vector3::One() * scale);
    const Ref<WorldText> shown = label->GetComponent<WorldText>();
    shown->sortingOrder = kRegionLabelOrder;
    return shown;
}

}  // namespace Qelt::Map
