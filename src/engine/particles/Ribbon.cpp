#include "engine/particles/Ribbon.h"

#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Ribbon);

void Ribbon::Describe(Fields& fields) {
    Band::Describe(fields);
    fields.Field("points", &Ribbon::points);
    fields.Field("local", &Ribbon::local);
}

void Ribbon::ListStations(std::vector<Station>& stations) const {
    float length = 0;
    for (const Vector3 point : points) {
        const Vector3 position = local ? Owner().PointToWorld(point) : point;
        if (!stations.empty()) length += Distance(stations.back().position, position);
        stations.push_back({position, length});
    }
    for (Station& station : stations) station.along = Maths::InverseLerp(0, length, station.along);
}
