#pragma once

#include <unordered_map>
#include <vector>

#include "base/OrderedMap.h"
#include "engine/object/Callback.h"
#include "engine/object/ListenerKey.h"

/// For each topic, one callback for each listener, in the order in which the listeners first came.
template <class Topic, class Argument>
class ListenerTable {
public:
    /// A listener that is there already keeps its place.
    void Set(Topic topic, const ListenerKey& listener, Callback<Argument> callback) {
        topics_[topic][listener] = std::move(callback);
    }

    void Remove(Topic topic, const ListenerKey& listener) {
        if (Knows(topic)) topics_.at(topic).Remove(listener);
    }

    void RemoveListener(const ListenerKey& listener) {
        for (auto& [topic, listeners] : topics_) listeners.Remove(listener);
    }

    void RemoveTopic(Topic topic) { topics_.erase(topic); }

    /// True from the topic's first listener on, also when all have left.
    bool Knows(Topic topic) const { return topics_.contains(topic); }

    /// Calls those who listen now, whatever they register or remove meanwhile. What one throws ends the walk.
    void Call(Topic topic, Argument argument) {
        for (const Callback<Argument>& callback : Snapshot(topic)) callback(argument);
    }

private:
    /// Also forgets the listeners whose owner is gone.
    std::vector<Callback<Argument>> Snapshot(Topic topic) {
        const auto found = topics_.find(topic);
        if (found == topics_.end()) return {};
        std::vector<Callback<Argument>> living;
        std::vector<ListenerKey> gone;
        for (const auto& [listener, callback] : found->second) {
            if (callback)
                living.push_back(callback);
            else
                gone.push_back(listener);
        }
        for (const ListenerKey& listener : gone) found->second.Remove(listener);
        return living;
    }

    std::unordered_map<Topic, OrderedMap<ListenerKey, Callback<Argument>>> topics_;
};
