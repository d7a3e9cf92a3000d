#pragma once

#include "developer/viewers/GridViewer.h"
#include "engine/tasks/Task.h"

namespace Qelt::Map {

/// The list items that show the map's grid, regions and tiles. When switched on, each item except "Gizmos" also moves
/// the camera to a suitable height.
class ViewerTools final : public Component {
public:
    /// Needs a loaded map.
    void AddItems();

private:
    void EachFrame() override;
    void WhenDestroyed() override;

    void ShowGizmos(bool shown);
    void ShowGrid(bool shown);
    void ShowRegions(bool shown);
    void ShowTiles(bool shown);
    void ShowRectangle(bool shown);
    Task WalkRectangle(Vector3 anchor);
    void SwitchGizmos() const;

    std::optional<GridViewer> grid_;
    // The following three objects exist while their list items are switched on.

    Ref<SceneObject> groundDebug_;
    Ref<SceneObject> tiles_;
    Ref<SceneObject> rectangle_;
    /// The bounding boxes of cities and resource spots.
    std::vector<Ref<Component>> boxes_;
};

}  // namespace Qelt::Map
