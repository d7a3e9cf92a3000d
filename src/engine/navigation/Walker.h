#pragma once

#include "engine/maths/Vector2.h"

/// What a walker carries from one step to the next.
struct Course {
    Vector2 velocity;
    /// The side on which he passes what is in his way: 1, -1, or 0 while he has not chosen. Keeping to it is what
    /// stops him from dithering.
    int side = 0;
    /// Seconds for which `side` has been of no use, because his way was free or shut.
    float idleSide = 0;
};

/// One member of a crowd during one step, seen from above.
struct Walker {
    Vector2 position;
    float radius = 0;
    int priority = 0;
    /// 0 for one who stands.
    float speed = 0;
    /// Where his walk ends.
    Vector2 goal;
    Course course;

    bool Walks() const { return speed > 0; }
};

/// What a step does to a walker.
struct Stride {
    Vector2 position;
    Course course;
    /// He has come up against somebody who stands where his walk would end.
    bool goalIsTaken = false;
};
