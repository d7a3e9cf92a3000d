#pragma once

#include <functional>
#include <set>

#include "act/values/DynamicPropertyMgr.h"
#include "act/values/PropertyMaps.h"

namespace Qelt::Act {

/// Gives the constructors of a set's acts access to their properties:
///
///     time_ = para.GetProperty<float>("time", 1);
///
/// A property is a literal, a "#" key of an event's parameter or a caller's argument, or an "@" formula. If its type is
/// not `T`, an error is logged and `T{}` is returned, not the default.
class PropertiesParameter {
public:
    /// Shares the arguments with the caller. Null means no arguments.
    explicit PropertiesParameter(std::shared_ptr<const ExternalArgs> args) : externalArgs_(std::move(args)) {}

    /// The act whose constructor is running.
    const ActData* CurrentRefActData = nullptr;
    /// The set that owns this object.
    ActSet* BindActSet = nullptr;
    /// The parameters of all events so far. They take precedence over the caller's arguments, which are not stored here
    /// because each is parsed as the type that is requested.
    StaticPropertyMap ExternalParameter;
    /// Called for each property that the current act reads, even if it is missing. Used to check content.
    std::function<void(std::string_view name, const std::type_info& type)> onRead;

    /// Returns nothing if the current act has no such property. Logs an error if the property's key cannot be resolved.
    template <class T>
    std::optional<T> TryGetProperty(std::string_view name) const {
        if (onRead) onRead(name, typeid(T));
        return Read<T>(CurrentRefActData, name, &PropertiesParameter::GetExternalParameter);
    }

    template <class T>
    T GetProperty(std::string_view name, T defaultValue) const {
        return TryGetProperty<T>(name).value_or(std::move(defaultValue));
    }

    /// Reads a property of any act. Ignores parameters of events, and does not log missing arguments.
    template <class T>
    T GetProperty(const ActData* refActData, std::string_view name, T defaultValue) const {
        return Read<T>(refActData, name, &PropertiesParameter::ParseArgument).value_or(std::move(defaultValue));
    }

    /// The names of all properties of the current act.
    std::set<std::string> GetKeys() const;

private:
    using Resolver = std::optional<MixedValue> (PropertiesParameter::*)(const PropertySource& source,
                                                                        std::string_view name) const;

    /// At most one of these has a value.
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
