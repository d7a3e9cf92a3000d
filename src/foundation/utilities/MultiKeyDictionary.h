#pragma once

#include "base/OrderedMap.h"

/// A map of maps. The index operator creates a missing inner map.
template <class FirstKey, class SecondKey, class Value>
class MultiKeyDictionary : public OrderedMap<FirstKey, OrderedMap<SecondKey, Value>> {
public:
    bool ContainsKey(const FirstKey& first, const SecondKey& second) const {
        const auto* inner = this->Find(first);
        return inner && inner->Contains(second);
    }
};
