#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "engine/object/Ref.h"

namespace Qelt {

/// A stack of unused objects. `Pop` skips destroyed objects.
class PoolLink {
public:
    /// Returns false if `obj` is empty.
    bool Push(Ref<Object> obj);
    Ref<Object> Pop();
    int Size() const { return static_cast<int>(objects_.size()); }

private:
    std::vector<Ref<Object>> objects_;
};

/// Keeps unused objects by key. The object that was added last is reused first.
class ObjectPool {
public:
    explicit ObjectPool(int capacity) : capacity_(capacity) {}

    Ref<Object> Get(const std::string& key);
    /// Returns false if the key or the object is empty, or if the key already has `capacity` + 1 objects.
    bool Add(const std::string& key, Ref<Object> obj);
    /// Removes and returns all objects. The caller must destroy them.
    std::vector<Ref<Object>> Clear();

private:
    int capacity_;
    OrderedMap<std::string, PoolLink> stacks_;
};

}  // namespace Qelt
