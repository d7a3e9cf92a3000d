#pragma once

#include <atomic>
#include <mutex>

/// An object that is made at its first use and never destroyed, so that a thread which is still running at the exit
/// finds it whole. Static services keep their state in one: `Immortal<State> TheState;`, used as `TheState().count`.
template <class T>
class Immortal {
public:
    constexpr Immortal() = default;
    Immortal(const Immortal&) = delete;
    Immortal& operator=(const Immortal&) = delete;

    T& operator()() {
        T* const object = object_.load(std::memory_order_acquire);
        return object ? *object : Made();
    }

private:
    T& Made() {
        std::call_once(making_, [this] { object_.store(new T(), std::memory_order_release); });
        return *object_.load(std::memory_order_acquire);
    }

    std::atomic<T*> object_ = nullptr;
    std::once_flag making_;
};
