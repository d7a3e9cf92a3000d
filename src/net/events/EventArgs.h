#pragma once

#include <any>
#include <initializer_list>
#include <string>
#include <vector>

/// The arguments of an event, such as `{moduleId, "name"}`. All listeners of an event receive the same object. If a
/// listener changes the object, later listeners receive the changes.
class EventArgs {
public:
    EventArgs() = default;

    /// Stores text literals as `std::string`.
    EventArgs(std::initializer_list<std::any> values) : values_(values) {
        for (std::any& value : values_) {
            if (const auto* literal = std::any_cast<const char*>(&value)) value = std::string(*literal);
        }
    }

    size_t Size() const { return values_.size(); }

    template <class T>
    bool Holds(size_t index) const {
        return index < Size() && values_[index].type() == typeid(T);
    }

    /// Throws if there is no value at `index` or its type is not `T`.
    template <class T>
    const T& Get(size_t index) const {
        return std::any_cast<const T&>(values_.at(index));
    }

    void Set(size_t index, std::any value) { values_.at(index) = std::move(value); }

private:
    std::vector<std::any> values_;
};
