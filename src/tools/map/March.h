#pragma once

#include "map/march/MarchLine.h"
#include "tools/map/Marker.h"
#include "tools/map/WorldPlaces.h"

namespace Qelt::Map {

/// A squad that walks along its ribbon, and begins again when it has arrived.
class March {
public:
    /// The path has at least two corners.
    March(const WorldPlaces::Route& route, std::vector<Vector3> path);
    ~March();

    /// `growth` is how much more of the ground the camera sees than from the city's height.
    void Update(float growth, const Rect& view);

private:
    void Walk(float size);
    void PartTrees(bool isShown);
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
    /// The step of the way for which trees have given way last; -1 for none.
    int partedAt_ = -1;
};

}  // namespace Qelt::Map
