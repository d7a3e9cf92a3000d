/*
 * Builds four versions of one curved wall sector, with 20, 10, 5 and 2 segments, and leaves them
 * inactive. For each version, `CreatePart` makes an object with a mesh from `CreatePartMesh`, a
 * material and a box for its bounds. A mesh consists of vertex pairs, first those of the inner
 * wall and then those of the outer wall, and the triangle indices depend on that order. `meshes_`
 * collects the meshes of all `Create` calls until the component is destroyed.
 */
#include "developer/maptests/VolcanoTest.h"

#include "base/Format.h"
#include "developer/gizmos/DrawBounds.h"
#include "developer/maptests/TestObject.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/maths/Random.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/file/Paths.h"
#include "map/models/GameObjectBoundsCalculator.h"

namespace Qelt::Map {
namespace {

/// Adds two vertices, the bottom and the top of the wall, at each end of each segment. Neighbouring segments share
/// their vertices.
void AddWallVertices(std::vector<Vertex>& vertices, const VolcanoTest::Sector& sector, float radius, float height) {
    // Includes both ends, so a wall has 2 * (segment + 1) vertices: 42 for 20 segments.
    for (int end = 0; end <= sector.segment; ++end) {
        // The angles are centred on +z. With 22.5 degrees and 5 segments, they run from -11.25
        // through -6.75 up to 11.25 in steps of 4.5.
        const float angle = (sector.angle / sector.segment * end - sector.angle / 2) * Maths::kDegreesToRadians;
        const Vector3 foot{std::sin(angle) * radius, 0, std::cos(angle) * radius};
        vertices.push_back({foot});
        vertices.push_back({foot + Vector3::Up() * height});
    }
}

void RoughenWall(std::span<Vertex> wall) {
    const auto upTo = [](float most) { return Random::Range(-most, most); };
    // Skips the first and the last pair. With 2 segments there are 6 vertices, so only the pair 2
    // and 3 moves. A foot keeps its height, while a top also moves up or down by at most 5.
    for (size_t foot = 2; foot + 2 < wall.size(); foot += 2) {
        wall[foot].position += {upTo(20), 0, upTo(20)};
        wall[foot + 1].position += {upTo(20), upTo(5), upTo(20)};
    }
}

}  // namespace

REGISTER_TYPE(VolcanoTest);

VolcanoTest& VolcanoTest::Test(Vector3 /*position*/) {
    auto& test = GetTestNamed<VolcanoTest>("Volcano Test");
    test.Create();
    return test;
}

void VolcanoTest::Create() {
    constexpr int kSegments[] = {20, 10, 5, 2};
    volcanoRoot_ = SceneObject::Create("Volcano Root");
    volcanoRoot_->SetPosition({3600, 0, 3600});
    Sector sector{.innerHeight = 20, .outerHeight = 50, .innerRadius = 3600, .outerRadius = 12000, .angle = 22.5f};
    for (int lod = 0; lod < std::ssize(parts_); ++lod) {
        sector.segment = kSegments[lod];
        // Intentionally gives LODs 1 to 3 the same name.
        parts_[lod] = CreatePart(lod == 0 ? "BorderPart_lod0" : "BorderPart_lod1", sector);
        SavePrefab(parts_[lod], Format("Assets/Vt6/Res/Map/Test/volcano_lod{0}.prefab", lod), lod);
        parts_[lod]->SetActive(false);
    }
}

Ref<SceneObject> VolcanoTest::CreatePart(std::string name, const Sector& sector) {
    const Ref<SceneObject> part = SceneObject::Create(std::move(name));
    const auto renderer = part->AddComponent<MeshRenderer>();
    renderer->mesh = meshes_.emplace_back(CreatePartMesh(sector));
    renderer->SetSharedMaterial(MapModuleResourceMgr::LoadMaterial("Assets/Vt6/Res/Map/Test/VolcanoMtl.mat"));
    const auto box = part->AddComponent<DrawBounds>();
    box->bounds = GameObjectBoundsCalculator::CalculateBounds(part, /*resetTransform=*/true);
    box->worldSpace = false;
    return part;
}

Ref<Mesh> VolcanoTest::CreatePartMesh(const Sector& sector) {
    // With zero segments, `AddWallVertices` would divide by zero when it computes the angles.
    if (sector.segment < 1) throw std::invalid_argument("a sector needs at least one segment");
    std::vector<Vertex> vertices;
    AddWallVertices(vertices, sector, sector.innerRadius, sector.innerHeight);
    // Has to run before the outer wall is added, because it changes the whole vector.
    RoughenWall(vertices);
    const auto outer = static_cast<uint32_t>(vertices.size());
    AddWallVertices(vertices, sector, sector.outerRadius, sector.outerHeight);

    // The two triangles of the first segment in the inner wall, the outer wall and the top.
    const uint32_t faces[][6] = {{3, 2, 0, 1, 3, 0},
                                 {outer + 3, outer + 2, outer, outer + 1, outer + 3, outer},
                                 {1, outer + 1, outer + 3, 1, outer + 3, 3}};
    std::vector<uint32_t> indices;
    for (const auto& face : faces) {
        for (int segment = 0; segment < sector.segment; ++segment) {
            // Each segment starts two vertices after the previous one: in segment 3, the corners
            // 3, 2, 0 become 9, 8, 6.
            for (const uint32_t corner : face) indices.push_back(corner + 2 * segment);
        }
    }

    const Ref<Mesh> mesh = Mesh::Create("VolcanoMesh");
    mesh->SetVertices(std::move(vertices));
    mesh->SetIndices(std::move(indices));
    mesh->ComputeNormals();
    return mesh;
}

std::string VolcanoTest::SavePrefab(Ref<SceneObject> /*part*/, std::string_view path, int lod) {
    return Format("{0}/VolcanoMesh_lod{1}.asset", Utils::GetFolderPath(path), lod);
}

void VolcanoTest::WhenDestroyed() {
    for (const Ref<Mesh> mesh : meshes_) Destroy(mesh);
}

}  // namespace Qelt::Map
