#pragma once

#include <memory>

#include "engine/object/Object.h"

/// Destroys objects at the end of the frame. Keeps the memory of destroyed objects until then, because their callbacks
/// may still be running.
class Graveyard {
public:
    static void Bury(std::unique_ptr<Object> object);
    /// The last step of a frame.
    static void Sweep();

private:
    friend void DestroyNow(ObjectRef object);
    static void TearDown(Object& object) { object.TearDown(); }
};
