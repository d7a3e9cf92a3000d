#pragma once

#include <functional>

#include "base/Immortal.h"
#include "foundation/utilities/ObjectPool.h"

namespace Qelt::Map {

/// A free list that makes what it lacks. `T` is a handle that can be empty.
template <class T>
class ObjectPool {
public:
    ObjectPool(int capacity, std::function<T()> creator) : free_(capacity), creator_(std::move(creator)) {}

    /// The object released last, or else a new one.
    T Require() {
        T object = free_.Get();
        return object ? std::move(object) : creator_();
    }
    void Release(T obj) { free_.Release(std::move(obj)); }
    int Count() const { return free_.Count(); }
    /// The objects themselves are left alone.
    void Clear() { free_.Clear(); }
    /// Empties the pool after showing each object to `dispose`.
    void Clear(const auto& dispose) {
        while (Count() > 0) dispose(free_.Get());
    }
    void OnDestroy() { Clear(); }

private:
    ::ObjectPool<T> free_;
    std::function<T()> creator_;
};

/// The base of a final class whose objects come and go by the thousand: deleting one keeps its memory for the next.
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
