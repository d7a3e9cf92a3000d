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
    /// Adds the callback. If the listener already has a callback for the topic, replaces it at the same position.
    void Set(Topic topic, const ListenerKey& listener, Callback<Argument> callback) {
        topics_[topic][listener] = std::move(callback);
    }

    void Remove(Topic topic, const ListenerKey& listener) {
        if (HasTopic(topic)) topics_.at(topic).Remove(listener);
    }

    void RemoveListener(const ListenerKey& listener) {
        for (auto& [topic, listeners] : topics_) listeners.Remove(listener);
    }

    void RemoveTopic(Topic topic) { topics_.erase(topic); }

    /// True if a listener was added to the topic since the last `RemoveTopic`, even if the listener was removed.
    bool HasTopic(Topic topic) const { return topics_.contains(topic); }

    /// Calls all listeners of the topic, even those that are removed during the call. Skips listeners whose owner was
    /// destroyed. If a listener throws, the exception reaches the caller and the remaining listeners are skipped.
    void Call(Topic topic, Argument argument) {
        for (const Callback<Argument>& callback : Snapshot(topic)) callback(argument);
    }

private:
    /// Returns the topic's callbacks, and removes those whose owner was destroyed.
    std::vector<Callback<Argument>> Snapshot(Topic topic) {
        const auto found = topics_.find(topic);
        if (found == topics_.end()) return {};
        std::vector<Callback<Argument>> active;
        std::vector<ListenerKey> destroyed;
        for (const auto& [listener, callback] : found->second) {
            if (callback)
                active.push_back(callback);
            else
                destroyed.push_back(listener);
        }
        for (const ListenerKey& listener : destroyed) found->second.Remove(listener);
        return active;
    }

    std::unordered_map<Topic, OrderedMap<ListenerKey, Callback<Argument>>> topics_;
};
