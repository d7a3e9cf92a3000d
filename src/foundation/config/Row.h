#pragma once

#include <stdexcept>

namespace Cfg {

class MissingRowError : public std::runtime_error {
public:
    MissingRowError() : runtime_error("A config row is used that its table does not have") {}
};

/// A pointer to a row of a config table. The row is never destroyed. Dereferencing a null `Row` throws
/// `MissingRowError`.
template <class T>
class Row {
public:
    Row(T* row = nullptr) : row_(row) {}

    explicit operator bool() const { return row_ != nullptr; }
    T& operator*() const { return row_ ? *row_ : throw MissingRowError(); }
    T* operator->() const { return &**this; }
    bool operator==(const Row&) const = default;

private:
    T* row_;
};

}  // namespace Cfg
