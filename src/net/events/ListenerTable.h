#pragma once

#include <unordered_map>
#include <vector>

#include "base/OrderedMap.h"
#include "engine/object/Callback.h"
#include "engine/object/ListenerKey.h"

/// Callbacks by topic and listener. Each topic keeps its listeners in the order in which they were added.
template <class Topic, class Argument>
class ListenerTable {
public:
    /// Replaces an earlier callback of the listener, which keeps its position.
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

    /// True if a listener was ever added to the topic, even if it was removed. `RemoveTopic` resets this.
    bool Knows(Topic topic) const { return topics_.contains(topic); }

    /// Calls the present listeners, even those that are removed during the call. An exception reaches the caller and
    /// skips the rest.
    void Call(Topic topic, Argument argument) {
        for (const Callback<Argument>& callback : Snapshot(topic)) callback(argument);
    }

private:
    /// Returns the topic's callbacks, and removes those whose owner was destroyed.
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
