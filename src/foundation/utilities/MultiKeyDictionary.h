#pragma once

#include "base/OrderedMap.h"

/// A map of maps. Indexing by a first key makes its inner map if it is missing.
template <class FirstKey, class SecondKey, class Value>
class MultiKeyDictionary : public OrderedMap<FirstKey, OrderedMap<SecondKey, Value>> {
public:
    /// Makes no inner map.
    bool ContainsKey(const FirstKey& first, const SecondKey& second) const {
        const auto* inner = this->Find(first);
        return inner && inner->Contains(second);
    }
};
