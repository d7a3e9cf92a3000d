#pragma once

#include <functional>
#include <set>

#include "act/values/DynamicPropertyMgr.h"
#include "act/values/PropertyMaps.h"

namespace Qelt::Act {

/// Reads the properties of an act. It is passed to the constructor of each act in a set:
///
///     time_ = para.GetProperty<float>("time", 1);
///
/// The value of a property is a literal, "#key" or "@formula". "#key" stands for the event parameter or caller's
/// argument with this key. If the value is not of type `T`, logs an error and returns `T{}`, not the default.
class PropertiesParameter {
public:
    /// Shares the arguments with the caller. Null means no arguments.
    explicit PropertiesParameter(std::shared_ptr<const ExternalArgs> args) : externalArgs_(std::move(args)) {}

    /// The data of the act that is being created or was created last.
    const ActData* CurrentRefActData = nullptr;
    /// The set that owns this object.
    ActSet* BindActSet = nullptr;
    /// The parameters of the set's events so far. An event parameter has priority over the caller's argument with the
    /// same key.
    StaticPropertyMap ExternalParameter;
    /// Called by `TryGetProperty`, even if the act does not have the property. Used by the content packer to check act
    /// sets.
    std::function<void(std::string_view name, const std::type_info& type)> onRead;

    /// Returns nothing if the current act has no such property. If the value is a "#key" and its argument is missing or
    /// invalid, logs an error and returns nothing.
    template <class T>
    std::optional<T> TryGetProperty(std::string_view name) const {
        if (onRead) onRead(name, typeid(T));
        return Read<T>(CurrentRefActData, name, &PropertiesParameter::GetExternalParameter);
    }

    template <class T>
    T GetProperty(std::string_view name, T defaultValue) const {
        return TryGetProperty<T>(name).value_or(std::move(defaultValue));
    }

    /// Reads a property of any act. Ignores the parameters of events, and logs nothing if an argument is missing.
    template <class T>
    T GetProperty(const ActData* refActData, std::string_view name, T defaultValue) const {
        return Read<T>(refActData, name, &PropertiesParameter::ParseArgument).value_or(std::move(defaultValue));
    }

    /// The names of all properties of the current act.
    std::set<std::string> GetKeys() const;

private:
    using Resolver = std::optional<MixedValue> (PropertiesParameter::*)(const PropertySource& source,
                                                                        std::string_view name) const;

    /// At most one of these fields has a value.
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
