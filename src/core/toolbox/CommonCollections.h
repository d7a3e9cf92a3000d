#pragma once

#include <functional>
#include <ranges>

#include "core/log/D.h"
#include "core/toolbox/CommonText.h"

namespace Qelt::Common {

/// If the key is missing, returns `defaultValue` and logs `warningStr`. An empty `warningStr` is not logged.
template <class K, class V>
V TryGetDictionaryValue(const OrderedMap<K, V>& dict, const std::type_identity_t<K>& key,
                        std::type_identity_t<V> defaultValue = {}, std::string_view warningStr = "") {
    if (const V* value = dict.Find(key)) return *value;
    if (!warningStr.empty()) D::Warning(warningStr);
    return defaultValue;
}

/// Sets the value of the key. Returns true if the key is new.
template <class K, class V>
bool DictionarySet(OrderedMap<K, V>& dict, const std::type_identity_t<K>& key, std::type_identity_t<V> value) {
    V* present = dict.Find(key);
    if (!present) return dict.Add(key, std::move(value));
    *present = std::move(value);
    return false;
}

/// Appends to the key's list. Returns true if the key is new.
template <class K, class V>
bool DictionaryListAdd(OrderedMap<K, std::vector<V>>& dict, const std::type_identity_t<K>& key,
                       std::type_identity_t<V> value) {
    const bool isNew = !dict.Contains(key);
    dict[key].push_back(std::move(value));
    return isNew;
}

/// Groups the items by the result of `valueFunc`. The groups are in the order of their first items.
template <class V, std::invocable<const V&> KeyOf>
auto GroupList(const std::vector<V>& list, KeyOf valueFunc) {
    OrderedMap<std::remove_cvref_t<std::invoke_result_t<KeyOf, const V&>>, std::vector<V>> groups;
    for (const V& item : list) DictionaryListAdd(groups, std::invoke(valueFunc, item), item);
    return groups;
}

void ArrayForEach(std::ranges::range auto&& array, auto func) {
    for (auto&& element : array) func(element);
}

/// Returns an indented line "item," for each item.
std::string LogCollectionString(const std::ranges::range auto& obList, int indentLevel = 0) {
    std::string lines;
    for (const auto& item : obList) lines += Format("{0}{1},\n", GetIndentByLeven(indentLevel), item);
    return lines;
}

/// Returns an indented line "key = value," for each entry.
template <class ValueText = std::identity>
std::string LogDictionaryString(const std::ranges::range auto& map, int indentLevel = 0,
                                ValueText valueStringFun = {}) {
    std::string lines;
    for (const auto& [key, value] : map) {
        lines += Format("{0}{1} = {2},\n", GetIndentByLeven(indentLevel), key, valueStringFun(value));
    }
    return lines;
}

}  // namespace Qelt::Common
