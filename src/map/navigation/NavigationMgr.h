#pragma once

#include "map/navigation/PathMgr.h"

class SceneObject;

namespace Qelt::Navigation {

/// Loads path finders:
///
///     const Ref<PathMgr> paths = NavigationMgr::GetPathMgr("Assets/Res/Map/MapData/navMesh.asset", /*debug=*/false);
///     const std::vector<Vector3> corners = paths->FindPath(gate, otherGate);
class NavigationMgr {
public:
    /// Returns null and logs an error if the asset is missing, or if its mesh is invalid or empty. With `debug`, also
    /// shows the mesh.
    static Ref<PathMgr> GetPathMgr(const std::string& assetPath, bool debug);
    /// Returns null: the client cannot create such assets.
    static Ref<PathMgr> CreatePathMgr(const std::string& /*savePath*/, std::span<const Vector3> /*vertices*/,
                                      std::span<const int> /*indices*/, bool /*debug*/) {
        return {};
    }

    /// Returns the object that shows the mesh, or null before the first `DrawDebugMesh`.
    static Ref<SceneObject> DrawDebugMeshObj();
    /// Shows `mesh` instead of the previous mesh. Throws if the material is missing.
    static void DrawDebugMesh(const NavMesh& mesh);
    /// Hides the mesh if it is visible, otherwise shows it again.
    static void NavigationMeshEnable();

    /// Searches paths between random points of the world, and logs the total duration.
    static void TestPathMgr(PathMgr& pathMgr, int searches = 100000);
};

}  // namespace Qelt::Navigation
