#pragma once

#include <any>
#include <initializer_list>
#include <string>
#include <vector>

/// The values that the firer of an event hands to its listeners: `{moduleId, "name"}`. All listeners of one firing
/// share them, so what one changes the later ones see.
class EventArgs {
public:
    EventArgs() = default;

    /// A text literal is kept as a `std::string`.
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

    /// Throws unless there is a value of exactly this type at the index.
    template <class T>
    const T& Get(size_t index) const {
        return std::any_cast<const T&>(values_.at(index));
    }

    void Set(size_t index, std::any value) { values_.at(index) = std::move(value); }

private:
    std::vector<std::any> values_;
};
