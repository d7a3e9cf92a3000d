#pragma once

#include "base/Describe.h"
#include "base/OrderedMap.h"

/// A map that can be a field in `Describe`. In JSON, the map consists of two lists, "keys" and "values".
template <class TKey, class TValue>
class SerializableDictionary : public OrderedMap<TKey, TValue> {};

template <class TKey, class TValue>
struct FieldCodec<SerializableDictionary<TKey, TValue>> {
    struct Lists {
        static void Describe(Fields& fields) {
            fields.Field("keys", &Lists::keys);
            fields.Field("values", &Lists::values);
        }

        std::vector<TKey> keys;
        std::vector<TValue> values;
    };

    /// If "keys" and "values" have different lengths, ignores the surplus items of the longer list.
    static void Read(SerializableDictionary<TKey, TValue>& map, const Json& json, FieldReader& reader) {
        Lists lists;
        FieldCodec<Lists>::Read(lists, json, reader);
        map.Clear();
        for (size_t index = 0; index < std::min(lists.keys.size(), lists.values.size()); ++index) {
            if (!map.Add(lists.keys[index], lists.values[index])) throw JsonTypeError("a key is repeated");
        }
    }

    static Json Write(const SerializableDictionary<TKey, TValue>& map) {
        Lists lists;
        for (const auto& [key, value] : map) {
            lists.keys.push_back(key);
            lists.values.push_back(value);
        }
        return ToJson(lists);
    }
};
