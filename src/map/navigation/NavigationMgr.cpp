/*
 * Loads path finders from map assets, prepares them for searching, and can show a nav mesh in the
 * scene. `GetPathMgr` returns a path finder whose graph and quad tree already exist, and with
 * `debug` hands its mesh to `DrawDebugMesh`. The shown object and its engine mesh are kept in
 * `gDrawnNavMesh`, which the toggle and the getter read, so a new drawing replaces the previous
 * one. `TestPathMgr` uses none of this state and times searches on the path finder it is given.
 */
#include "map/navigation/NavigationMgr.h"

#include <chrono>

#include "base/DateTime.h"
#include "base/Immortal.h"
#include "core/log/D.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/assets/Material.h"
#include "engine/maths/Random.h"
#include "engine/scene/SceneObject.h"
#include "map/file/MapModuleResourceMgr.h"

namespace Qelt::Navigation {
namespace {

constexpr char kDebugMaterial[] = "Assets/Res/Map/DebugMesh.mat";

struct DrawnNavMesh {
    Ref<SceneObject> object;
    Ref<Mesh> mesh;
};
Immortal<DrawnNavMesh> gDrawnNavMesh;

}  // namespace

Ref<PathMgr> NavigationMgr::GetPathMgr(const std::string& assetPath, bool debug) {
    const Ref<PathMgr> pathMgr = Map::MapModuleResourceMgr::LoadResource<PathMgr>(assetPath);
    if (!pathMgr || pathMgr->mesh().triangles.empty()) {
        D::Error("GetPathMgr pm == null");
        return {};
    }
    pathMgr->Prepare();
    // Drawing is optional: if the debug material is missing, the error is logged and the caller
    // still gets the path finder.
    try {
        if (debug) DrawDebugMesh(pathMgr->mesh());
    } catch (const std::runtime_error& error) {
        D::Error("GetPathMgr e: {0}", error.what());
    }
    return pathMgr;
}

Ref<SceneObject> NavigationMgr::DrawDebugMeshObj() { return gDrawnNavMesh->object; }

void NavigationMgr::DrawDebugMesh(const NavMesh& mesh) {
    // This comes before the old mesh is destroyed, so a missing material leaves the previous
    // drawing in place.
    const Ref<Material> material = Map::MapModuleResourceMgr::LoadMaterial(kDebugMaterial);
    if (!material) throw std::runtime_error("there is no material DebugMesh");

    // Triangles do not share vertices, because the shader needs a different uv at each corner of a triangle.
    constexpr std::array<Vector2, 3> kCorners{{{0, 0}, {1, 0}, {0, 1}}};
    std::vector<Vertex> corners;
    std::vector<uint32_t> indices;
    for (const int vertex : mesh.Indices()) {
        // The size before the append is the new vertex's index, so the indices are simply 0, 1, 2
        // and so on. Its remainder by 3 selects the uv: the fourth vertex sees size 3 and gets (0,
        // 0) again.
        indices.push_back(corners.size());
        corners.push_back({.position = mesh.Vert(vertex), .uv = kCorners[corners.size() % 3]});
    }

    DrawnNavMesh& drawn = *gDrawnNavMesh;
    Destroy(drawn.object);
    Destroy(drawn.mesh);
    drawn = {SceneObject::Create("NavigationMesh"), Mesh::Create("NavigationMesh")};
    drawn.mesh->SetVertices(std::move(corners));
    drawn.mesh->SetIndices(std::move(indices));
    drawn.object->SurviveSceneLoads();
    drawn.object->SetPosition({0, 0.4f, 0});
    const Ref<MeshRenderer> renderer = drawn.object->AddComponent<MeshRenderer>();
    renderer->mesh = drawn.mesh;
    renderer->sortingOrder = -1;
    renderer->SetSharedMaterial(material);
    renderer->OwnMaterial();
}

void NavigationMgr::NavigationMeshEnable() {
    if (const Ref<SceneObject> object = DrawDebugMeshObj()) object->SetActive(!object->IsActiveItself());
}

void NavigationMgr::TestPathMgr(PathMgr& pathMgr, int searches) {
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
    const auto anywhere = [] { return Vector3{Random::Range(1, 7199) * 1.0f, 0, Random::Range(1, 7199) * 1.0f}; };
    // The counters are static and shared by all path finders, so without this reset the log would
    // include earlier searches.
    PathMgr::FindCount = PathMgr::CheckCount = 0;
    Random::Seed(static_cast<uint32_t>(std::chrono::system_clock::now().time_since_epoch() / Ticks(1)));

    const auto began = std::chrono::steady_clock::now();
    int found = 0;
    // A search counts as found if it returns corners. A random point that lies on no triangle
    // gives an empty path, so it lowers `validCnt`.
    for (int search = 0; search < searches; ++search) found += !pathMgr.FindPath(anywhere(), anywhere()).empty();
    const int64_t ticks = std::chrono::duration_cast<Ticks>(std::chrono::steady_clock::now() - began).count();

    D::Log("TestPath TotalDt: {0} ticks, {1} ms.\n", ticks, ticks / DateTime::kTicksPerMillisecond);
    D::Log("TestPath FindCount: {0} CheckCount: {1} validCnt: {2}", PathMgr::FindCount, PathMgr::CheckCount, found);
}

}  // namespace Qelt::Navigation
