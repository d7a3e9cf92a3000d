#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "engine/object/Ref.h"

namespace Qelt {

/// A stack of parked objects. One that is destroyed while parked is never handed out.
class PoolLink {
public:
    /// False for an empty reference.
    bool Push(Ref<Object> obj);
    Ref<Object> Pop();
    int Size() const { return static_cast<int>(objects_.size()); }

private:
    std::vector<Ref<Object>> objects_;
};

/// Parks objects under keys; the last one in is the first one out.
class ObjectPool {
public:
    explicit ObjectPool(int capacity) : capacity_(capacity) {}

    Ref<Object> Get(const std::string& key);
    /// Refuses an empty key or object, and a key that holds more than the capacity: each takes capacity + 1.
    bool Add(const std::string& key, Ref<Object> obj);
    /// Gives all that was parked, so that the caller can destroy it.
    std::vector<Ref<Object>> Clear();

private:
    int capacity_;
    OrderedMap<std::string, PoolLink> stacks_;
};

}  // namespace Qelt
