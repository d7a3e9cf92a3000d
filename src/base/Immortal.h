#pragma once

#include <atomic>
#include <mutex>

/// Creates a `T` at its first use and never destroys it, so that threads may still use the object while the program
/// exits. Use it for the state of static services: `Immortal<State> gState;`, used like a pointer: `gState->count`.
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
