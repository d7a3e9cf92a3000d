#pragma once

#include "map/march/MarchLine.h"
#include "tools/map/Marker.h"
#include "tools/map/WorldPlaces.h"

namespace Qelt::Map {

/// A squad that walks along a path again and again, and the line that shows the path.
class March {
public:
    /// `path` needs at least two points.
    March(const WorldPlaces::Route& route, std::vector<Vector3> path);
    ~March();

    /// `growth` compares the width of the visible ground with the width at the camera's reference height: 2 means twice
    /// as wide. `growth` is at least 1.
    void Update(float growth, const Rect& view);

private:
    void Walk(float size);
    void MoveTreesAside(bool isShown);
    void FitLine(float width);

    std::vector<Vector3> path_;
    float length_;
    Rect area_;
    Color color_;
    float walked_;
    std::shared_ptr<Marker> squad_;
    Ref<Material> material_;
    std::unique_ptr<MarchLine> line_;
    float lineWidth_ = 0;
    /// The distance that the squad had walked when trees were last hidden, in units of `kClearingRadius`. -1 if no
    /// trees are hidden.
    int clearedStep_ = -1;
};

}  // namespace Qelt::Map
