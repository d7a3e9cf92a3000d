#pragma once

#include "map/navigation/PathMgr.h"

class SceneObject;

namespace Qelt::Navigation {

/// Where a user of the path finder begins:
///
///     const Ref<PathMgr> paths = NavigationMgr::GetPathMgr("Assets/Res/Map/MapData/navMesh.asset", /*debug=*/false);
///     const std::vector<Vector3> corners = paths->FindPath(gate, otherGate);
class NavigationMgr {
public:
    /// Empty, with an error, for an asset that is missing or has no sound mesh. With `debug` the mesh is shown.
    static Ref<PathMgr> GetPathMgr(const std::string& assetPath, bool debug);
    /// Makes none: the client only reads such assets.
    static Ref<PathMgr> CreatePathMgr(const std::string& /*savePath*/, std::span<const Vector3> /*vertices*/,
                                      std::span<const int> /*indices*/, bool /*debug*/) {
        return {};
    }

    /// The object that shows a mesh; empty until one is drawn.
    static Ref<SceneObject> DrawDebugMeshObj();
    /// Shows the mesh in place of the one before. Its object outlasts scenes.
    static void DrawDebugMesh(const NavMesh& mesh);
    /// Hides the mesh that is drawn, or shows it again.
    static void NavigationMeshEnable();

    /// Logs how long searches between random points of the world take.
    static void TestPathMgr(PathMgr& pathMgr, int searches = 100000);
};

}  // namespace Qelt::Navigation
