#pragma once

#include <vector>

namespace ProtoBuf {

template <class Key, class Value>
struct MapEntry {
    Key key{};
    Value value{};

    bool operator==(const MapEntry&) const = default;
};

/// Key-value pairs in the order of the encoded message. Keep the keys distinct, because decoding fails if a key is
/// repeated.
template <class Key, class Value>
using Map = std::vector<MapEntry<Key, Value>>;

}  // namespace ProtoBuf
