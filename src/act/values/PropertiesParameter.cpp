/*
 * Finds the source of a property's value and, for a "#key", turns the argument into a typed value.
 * `Find` chooses the source and calls the resolver it was given: `GetExternalParameter` for the
 * current act, which also considers event parameters, or `ParseArgument` for any act, which uses
 * only the caller's arguments. Both reach those arguments through `FindArgument`, which treats a
 * null map like a missing key.
 */
#include "act/values/PropertiesParameter.h"

#include "act/data/ActData.h"
#include "core/log/D.h"

namespace Qelt::Act {
namespace {

template <class Map>
const typename Map::mapped_type* EntryOf(const Map& map, std::string_view key) {
    // The maps compare with `std::less<>`, so a `string_view` can be looked up without building a
    // string.
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

}  // namespace

std::set<std::string> PropertiesParameter::GetKeys() const {
    std::set<std::string> names;
    if (!CurrentRefActData) return names;
    for (const auto& [name, value] : CurrentRefActData->StaticProperties) names.insert(name);
    for (const auto& [name, key] : CurrentRefActData->ExternalProperties) names.insert(name);
    for (const auto& [name, formula] : CurrentRefActData->DynamicProperties) names.insert(name);
    return names;
}

// A literal wins over a "#key", and a "#key" over a formula. If the "#key" cannot be resolved, the
// result is empty and the formula is not tried.
PropertiesParameter::Found PropertiesParameter::Find(const ActData* act, std::string_view name,
                                                     Resolver resolve) const {
    if (!act) return {};
    if (const MixedValue* literal = EntryOf(act->StaticProperties, name)) return {*literal};
    if (const PropertySource* external = EntryOf(act->ExternalProperties, name))
        return {(this->*resolve)(*external, name)};
    return {std::nullopt, EntryOf(act->DynamicProperties, name)};
}

std::optional<MixedValue> PropertiesParameter::GetExternalParameter(const PropertySource& source,
                                                                    std::string_view name) const {
    // An event parameter keeps the type it was stored with. `source.ctype` applies only to the
    // caller's arguments, which are texts.
    if (const MixedValue* parameter = EntryOf(ExternalParameter, source.text)) return *parameter;
    const std::string* argument = FindArgument(source.text);
    if (!argument) {
        // `CurrentRefActData` is not null here, because `Find` returns before calling a resolver
        // if there is no act.
        D::Error("外部属性 {0} 没有得到真实输入, ad = {1}.", name, CurrentRefActData->type);
        return std::nullopt;
    }
    std::optional<MixedValue> value = MixedValue::FromString(*argument, source.ctype);
    if (!value)
        D::Error("外部属性 {0} 解析失败，ov = {1}, key = {2}, ctype = {3}", name, *argument, source.text, source.ctype);
    return value;
}

std::optional<MixedValue> PropertiesParameter::ParseArgument(const PropertySource& source, std::string_view) const {
    const std::string* argument = FindArgument(source.text);
    return argument ? MixedValue::FromString(*argument, source.ctype) : std::nullopt;
}

const std::string* PropertiesParameter::FindArgument(std::string_view key) const {
    return externalArgs_ ? EntryOf(*externalArgs_, key) : nullptr;
}

}  // namespace Qelt::Act
