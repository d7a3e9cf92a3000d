#pragma once

#include <optional>
#include <type_traits>
#include <utility>

namespace ProtoBuf {

/// Stores an optional value on the heap, with the functions of `std::optional` that `Opt` needs. Consists of one
/// untyped pointer, which the codec can test without knowing `T`.
template <class T>
class Boxed {
public:
    Boxed() = default;
    Boxed(const Boxed& other) : value_(other.value_ ? new T(other.value()) : nullptr) {}
    Boxed(Boxed&& other) noexcept : value_(std::exchange(other.value_, nullptr)) {}
    Boxed& operator=(Boxed other) noexcept {
        std::swap(value_, other.value_);
        return *this;
    }
    ~Boxed() { reset(); }

    bool has_value() const { return value_ != nullptr; }
    T& value() const { return value_ ? *static_cast<T*>(value_) : throw std::bad_optional_access(); }
    template <class... Arguments>
    T& emplace(Arguments&&... arguments) {
        delete static_cast<T*>(std::exchange(value_, new T(std::forward<Arguments>(arguments)...)));
        return value();
    }
    void reset() { delete static_cast<T*>(std::exchange(value_, nullptr)); }

private:
    void* value_ = nullptr;
};

/// True for small types that can be copied as bytes. Also compiles for a record that is only declared (`RECORD_AHEAD`):
/// the result is then false.
template <class T>
concept SmallAndPlain = sizeof(T) <= 16 && std::is_trivially_copyable_v<T>;

/// An optional value. Copies are deep; reading an absent value throws `std::bad_optional_access`. Small trivial values
/// are stored in place, others on the heap, so that an absent value takes only a pointer.
template <class T>
class Opt {
public:
    Opt() = default;
    Opt(const T& value) { held_.emplace(value); }
    Opt(T&& value) { held_.emplace(std::move(value)); }

    explicit operator bool() const { return held_.has_value(); }
    T& operator*() { return held_.value(); }
    const T& operator*() const { return held_.value(); }
    T* operator->() { return &held_.value(); }
    const T* operator->() const { return &held_.value(); }
    T ValueOrDefault() const { return *this ? **this : T(); }

    /// Sets the value to a default one.
    T& Emplace() { return held_.emplace(); }
    void Reset() { held_.reset(); }

    bool operator==(const Opt& other) const { return *this && other ? **this == *other : !*this && !other; }

private:
    std::conditional_t<SmallAndPlain<T>, std::optional<T>, Boxed<T>> held_;
};

}  // namespace ProtoBuf
