#pragma once

#include <functional>

#include "base/Immortal.h"
#include "foundation/utilities/ObjectPool.h"

namespace Qelt::Map {

/// A free list that creates a new object if the list is empty. `T` is a handle that can be null.
template <class T>
class ObjectPool {
public:
    ObjectPool(int capacity, std::function<T()> creator) : free_(capacity), creator_(std::move(creator)) {}

    /// Returns the object that was released last, or a new one.
    T Require() {
        T object = free_.Get();
        return object ? std::move(object) : creator_();
    }
    void Release(T obj) { free_.Release(std::move(obj)); }
    int Count() const { return free_.Count(); }
    /// Removes the handles. Does not destroy scene objects.
    void Clear() { free_.Clear(); }
    /// Calls `dispose` for each object and removes it from the pool.
    void Clear(const auto& dispose) {
        while (Count() > 0) dispose(free_.Get());
    }
    void OnDestroy() { Clear(); }

private:
    ::ObjectPool<T> free_;
    std::function<T()> creator_;
};

/// A base for final classes with thousands of short-lived objects. Memory of deleted objects is reused for new ones.
template <class T>
class Recycled {
public:
    static void* operator new(size_t) { return gMemory->Require(); }
    static void operator delete(void* memory) { gMemory->Release(memory); }

private:
    struct Memory : ObjectPool<void*> {
        static_assert(std::is_final_v<T>);
        Memory() : ObjectPool(1000, [] { return ::operator new(sizeof(T)); }) {}
    };
    static inline Immortal<Memory> gMemory;
};

}  // namespace Qelt::Map
