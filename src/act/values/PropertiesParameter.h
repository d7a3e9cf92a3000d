#pragma once

#include <functional>
#include <set>

#include "act/values/DynamicPropertyMgr.h"
#include "act/values/PropertyMaps.h"

namespace Qelt::Act {

/// What the acts of one running set read their settings through, while they are constructed:
///
///     time_ = para.GetProperty<float>("time", 1);
///
/// A property is a literal, a "#" key that names an event's parameter or an argument of the set's caller, or an "@"
/// formula. One of another type than `T` is logged and reads as `T{}`, not as the default.
class PropertiesParameter {
public:
    /// The arguments stay shared with the caller. Null stands for none.
    explicit PropertiesParameter(std::shared_ptr<const ExternalArgs> args) : externalArgs_(std::move(args)) {}

    /// The act that is being constructed.
    const ActData* CurrentRefActData = nullptr;
    /// The set that owns this reader.
    ActSet* BindActSet = nullptr;
    /// The parameters of the events so far. They hide the caller's arguments of the same keys, which are not kept here
    /// because each is parsed for the type that reads it.
    StaticPropertyMap ExternalParameter;
    /// Hears of every property that is asked of the current act, there or not, so that content can be checked.
    std::function<void(std::string_view name, const std::type_info& type)> onRead;

    /// Nothing for a property that the current act lacks. A key that cannot be resolved is logged as well.
    template <class T>
    std::optional<T> TryGetProperty(std::string_view name) const {
        if (onRead) onRead(name, typeid(T));
        return Read<T>(CurrentRefActData, name, &PropertiesParameter::GetExternalParameter);
    }

    template <class T>
    T GetProperty(std::string_view name, T defaultValue) const {
        return TryGetProperty<T>(name).value_or(std::move(defaultValue));
    }

    /// A property of any act. Parameters of events do not count, and a missing argument is not logged.
    template <class T>
    T GetProperty(const ActData* refActData, std::string_view name, T defaultValue) const {
        return Read<T>(refActData, name, &PropertiesParameter::ParseArgument).value_or(std::move(defaultValue));
    }

    /// The names of all properties of the current act.
    std::set<std::string> GetKeys() const;

private:
    using Resolver = std::optional<MixedValue> (PropertiesParameter::*)(const PropertySource& source,
                                                                        std::string_view name) const;

    /// At most one of the two is there.
    struct Found {
        std::optional<MixedValue> value;
        const PropertySource* formula = nullptr;
    };

    template <class T>
    std::optional<T> Read(const ActData* act, std::string_view name, Resolver resolve) const {
        const auto [value, formula] = Find(act, name, resolve);
        if (value) return value->template GetValue<T>();
        if (formula) return DynamicPropertyMgr::GetProperty(*act, BindActSet, formula->text, formula->ctype, T{});
        return std::nullopt;
    }

    Found Find(const ActData* act, std::string_view name, Resolver resolve) const;
    std::optional<MixedValue> GetExternalParameter(const PropertySource& source, std::string_view name) const;
    std::optional<MixedValue> ParseArgument(const PropertySource& source, std::string_view name) const;
    const std::string* FindArgument(std::string_view key) const;

    std::shared_ptr<const ExternalArgs> externalArgs_;
};

}  // namespace Qelt::Act
