#pragma once

#include <vector>

namespace ProtoBuf {

template <class Key, class Value>
struct MapEntry {
    Key key{};
    Value value{};

    bool operator==(const MapEntry&) const = default;
};

/// Pairs in the order in which they travel. Whoever fills one keeps the keys distinct: decoding refuses a repeated key.
template <class Key, class Value>
using Map = std::vector<MapEntry<Key, Value>>;

}  // namespace ProtoBuf
