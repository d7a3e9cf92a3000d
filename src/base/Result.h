#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <utility>

/// The reason for a failure, written for the log.
struct Failure {
    std::string reason;
};

/// A value, or the reason why there is none. Reading the value of a failure throws std::runtime_error with the reason.
template <class T>
class [[nodiscard]] Result {
public:
    Result(T value) : value_(std::move(value)) {}
    Result(Failure failure) : reason_(std::move(failure.reason)) {}

    explicit operator bool() const { return value_.has_value(); }
    const std::string& Error() const { return reason_; }

    T& operator*() { return value_ ? *value_ : throw std::runtime_error(reason_); }
    const T& operator*() const { return value_ ? *value_ : throw std::runtime_error(reason_); }
    T* operator->() { return &**this; }
    const T* operator->() const { return &**this; }

private:
    std::optional<T> value_;
    std::string reason_;
};

/// Success (`return {};`) or the reason for a failure.
class [[nodiscard]] Status {
public:
    Status() = default;
    Status(Failure failure) : failed_(true), reason_(std::move(failure.reason)) {}

    explicit operator bool() const { return !failed_; }
    const std::string& Error() const { return reason_; }

private:
    bool failed_ = false;
    std::string reason_;
};
