#pragma once

#include <memory>

#include "engine/object/Object.h"

/// Destroys objects at the end of the frame. Keeps the memory of destroyed objects until then, because their methods
/// may still be running.
class DeferredDeletion {
public:
    static void Add(std::unique_ptr<Object> object);
    /// Called by the frame loop at the end of each frame.
    static void Run();

private:
    friend void DestroyNow(ObjectRef object);
    static void TearDown(Object& object) { object.TearDown(); }
};
