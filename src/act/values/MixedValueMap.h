#pragma once

#include <stdexcept>

#include "act/values/MixedValue.h"
#include "base/OrderedMap.h"

namespace Qelt {

/// Values of any type by name, in insertion order. A value that has another type than the requested one counts as
/// missing.
class MixedValueMap {
public:
    /// Throws and changes nothing if the name is in use.
    void SetValue(const std::string& name, MixedValue value) {
        if (!data_.Add(name, std::move(value))) throw std::invalid_argument("There is a value named " + name);
    }

    /// Replaces an existing value with this name.
    template <class T>
    void SetValue(const std::string& name, T value) {
        data_.Remove(name);
        data_.Add(name, MixedValue::New(std::move(value)));
    }

    template <class T>
    bool HasValue(const std::string& name) const {
        const MixedValue* value = data_.Find(name);
        return value && value->Holds<T>();
    }

    template <class T>
    std::optional<T> TryGetValue(const std::string& name) const {
        return HasValue<T>(name) ? std::optional(data_.Find(name)->GetValue<T>()) : std::nullopt;
    }

    template <class T>
    T GetValue(const std::string& name, T defaultValue) const {
        return TryGetValue<T>(name).value_or(std::move(defaultValue));
    }

    auto begin() const { return data_.begin(); }
    auto end() const { return data_.end(); }

private:
    OrderedMap<std::string, MixedValue> data_;
};

}  // namespace Qelt
