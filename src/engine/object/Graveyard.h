#pragma once

#include <memory>

#include "engine/object/Object.h"

/// Carries out `Destroy`, and keeps the memory of destroyed objects until no callback of theirs can be running.
class Graveyard {
public:
    static void Bury(std::unique_ptr<Object> object);
    /// The last step of a frame.
    static void Sweep();

private:
    friend void DestroyNow(ObjectRef object);
    static void TearDown(Object& object) { object.TearDown(); }
};
