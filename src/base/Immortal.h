#pragma once

#include <atomic>
#include <mutex>

/// Creates a `T` when the object is first used, and never destroys it. Threads can therefore use the object while the
/// program exits. Example: `Immortal<State> gState;`, then `gState->count`.
template <class T>
class Immortal {
public:
    constexpr Immortal() = default;
    Immortal(const Immortal&) = delete;
    Immortal& operator=(const Immortal&) = delete;

    T& operator*() {
        T* const object = object_.load(std::memory_order_acquire);
        return object ? *object : Create();
    }
    T* operator->() { return &**this; }

private:
    T& Create() {
        std::call_once(creating_, [this] { object_.store(new T(), std::memory_order_release); });
        return *object_.load(std::memory_order_acquire);
    }

    std::atomic<T*> object_ = nullptr;
    std::once_flag creating_;
};
