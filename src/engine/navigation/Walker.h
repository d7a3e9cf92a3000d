#pragma once

#include "engine/maths/Vector2.h"

/// The state that a walker keeps between steps.
struct WalkerState {
    Vector2 velocity;
    /// The side on which the walker passes obstacles: 1 (left), -1 (right), or 0 if the walker may choose either.
    /// Prevents the walker from alternating between the sides.
    int side = 0;
    float secondsSinceObstacle = 0;
};

/// The state of one walker before a step of `Crowd`. Positions are seen from above.
struct Walker {
    Vector2 position;
    float radius = 0;
    int priority = 0;
    /// In units a second; 0 if the walker stands.
    float speed = 0;
    /// Unused if the walker stands.
    Vector2 goal;
    WalkerState state;

    bool Walks() const { return speed > 0; }
};

/// The result of a step for one walker.
struct StepResult {
    Vector2 position;
    WalkerState state;
    /// True if the walker has reached a standing walker that blocks the goal.
    bool goalIsTaken = false;
};
