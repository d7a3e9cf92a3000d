/*
 * Parks unused objects in one stack per key. Objects destroyed while parked still count towards
 * the limit until Pop drops them.
 */
#include "core/resources/ObjectPool.h"

#include "core/log/D.h"

namespace Qelt {

bool PoolLink::Push(Ref<Object> obj) {
    if (obj) objects_.push_back(obj);
    return bool(obj);
}

Ref<Object> PoolLink::Pop() {
    Ref<Object> top;
    // The entry is removed after each pass, including the one that finds a live object. Destroyed
    // entries leave `top` empty, so the search goes on downwards.
    for (; !top && !objects_.empty(); objects_.pop_back()) top = objects_.back();
    return top;
}

Ref<Object> ObjectPool::Get(const std::string& key) {
    PoolLink* stack = stacks_.Find(key);
    return stack ? stack->Pop() : nullptr;
}

bool ObjectPool::Add(const std::string& key, Ref<Object> obj) {
    if (key.empty() || !obj) return false;
    PoolLink& stack = stacks_[key];
    if (stack.Size() <= capacity_) return stack.Push(obj);
    D::Error("object pool is full with key:" + key);
    return false;
}

std::vector<Ref<Object>> ObjectPool::Clear() {
    std::vector<Ref<Object>> parked;
    for (auto& [key, stack] : stacks_) {
        while (const Ref<Object> object = stack.Pop()) parked.push_back(object);
    }
    stacks_.Clear();
    return parked;
}

}  // namespace Qelt
