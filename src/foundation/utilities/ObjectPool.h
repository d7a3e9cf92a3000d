#pragma once

#include <algorithm>
#include <vector>

/// A stack of objects that wait to be used again. T is a handle that can be empty, such as a `Ref` or a smart pointer.
/// The pool never makes an object and never checks what it is given.
template <class T>
class ObjectPool {
public:
    explicit ObjectPool(int count = 0) { poolObjects_.reserve(std::max(count, 0)); }

    /// The object that was given back last, or an empty handle.
    T Get() {
        if (poolObjects_.empty()) return T();
        T object = std::move(poolObjects_.back());
        poolObjects_.pop_back();
        return object;
    }

    void Release(T obj) { poolObjects_.push_back(std::move(obj)); }

    /// Lets go of the handles; scene objects stay in the scene.
    void Clear() { poolObjects_.clear(); }
    int Count() const { return static_cast<int>(poolObjects_.size()); }

private:
    std::vector<T> poolObjects_;
};
