#pragma once

#include <algorithm>
#include <vector>

/// Stores objects for reuse, for example buffers or `Ref`s to scene objects. The pool does not create objects.
template <class T>
class ObjectPool {
public:
    explicit ObjectPool(int count = 0) { poolObjects_.reserve(std::max(count, 0)); }

    /// Returns the object that was released last, or `T()` if the pool is empty.
    T Get() {
        if (poolObjects_.empty()) return T();
        T object = std::move(poolObjects_.back());
        poolObjects_.pop_back();
        return object;
    }

    void Release(T obj) { poolObjects_.push_back(std::move(obj)); }

    /// Empties the pool. Does not destroy scene objects.
    void Clear() { poolObjects_.clear(); }
    int Count() const { return static_cast<int>(poolObjects_.size()); }

private:
    std::vector<T> poolObjects_;
};
