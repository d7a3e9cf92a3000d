#pragma once

#include "engine/particles/Band.h"

/// A band along the way that its object has come. It starts at the object; switching it off wipes it.
///
///     "Trail": {"seconds": 0.2, "width": 0.05, "endWidth": 0, "color": "#FFFFFF80"}
class Trail : public Band {
public:
    static void Describe(Fields& fields);

    /// How long ago the object was at the trail's end.
    float seconds = 0.3f;

    /// Call it after a leap, which would otherwise draw a streak.
    void Clear() { footprints_.clear(); }

    void LateInFrame() override;
    void WhenDisabled() override;

private:
    struct Footprint {
        Vector3 position;
        double time = 0;
    };

    bool HasSomethingToDraw() const override { return footprints_.size() > 1; }
    void ListStations(std::vector<Station>& stations) const override;

    /// The oldest first. Only that one may be older than `seconds`.
    std::vector<Footprint> footprints_;
    double clock_ = 0;
};
