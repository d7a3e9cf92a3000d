#pragma once

#include "developer/viewers/GridViewer.h"
#include "engine/tasks/Task.h"

namespace Qelt::Map {

/// The items that show the map's viewers. Each brings the camera to a height from which its viewer can be read. Those
/// that are made of gizmos keep the engine's switch on while they show.
class ViewerTools final : public Component {
public:
    /// Needs the map.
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
    // Each exists while its item is on.
    Ref<SceneObject> groundDebug_;
    Ref<SceneObject> tiles_;
    Ref<SceneObject> rectangle_;
    /// The boxes round cities and resource spots.
    std::vector<Ref<Component>> boxes_;
};

}  // namespace Qelt::Map
