#pragma once

#include <algorithm>
#include <vector>

#include "base/Guard.h"
#include "engine/object/Callback.h"

/// Calls its callbacks in the order in which they were added. A callback may change or destroy the list during
/// `Invoke`. Added callbacks are first called by the next `Invoke`. Removed callbacks are no longer called.
template <class... Arguments>
class CallbackList {
public:
    using Listener = Callback<Arguments...>;

    CallbackList() = default;
    CallbackList(CallbackList&&) = default;
    CallbackList& operator=(CallbackList&&) = default;

    void Add(Listener listener) {
        if (listener) Editable().push_back(std::make_shared<Listener>(std::move(listener)));
    }

    /// Removes the last added callback that equals `listener`. Returns false if there is none.
    bool Remove(const Listener& listener) {
        const std::shared_ptr<Listener> entry = FindLatest(listener);
        if (entry) *entry = nullptr;
        return entry != nullptr;
    }

    void Clear() {
        if (const auto entries = std::move(entries_)) {
            for (const auto& entry : *entries) *entry = nullptr;
        }
    }

    bool Contains(const Listener& listener) const { return FindLatest(listener) != nullptr; }
    bool IsEmpty() const { return !entries_ || std::ranges::all_of(*entries_, IsRemoved); }

    /// Logs the exception of a callback and continues with the next callback.
    void Invoke(Arguments... arguments) const {
        if (const auto entries = entries_) {
            for (const auto& entry : *entries) Guard([&] { (*entry)(arguments...); });
        }
    }

    /// Returns a copy of the callbacks, for callers that need their own loop instead of `Invoke`.
    std::vector<Listener> Snapshot() const {
        std::vector<Listener> listeners;
        for (size_t index = 0; entries_ && index < entries_->size(); ++index) {
            if (!IsRemoved((*entries_)[index])) listeners.push_back(*(*entries_)[index]);
        }
        return listeners;
    }

private:
    using Entries = std::vector<std::shared_ptr<Listener>>;

    static bool IsRemoved(const std::shared_ptr<Listener>& entry) { return !*entry; }

    std::shared_ptr<Listener> FindLatest(const Listener& listener) const {
        if (!entries_ || !listener) return nullptr;
        const auto found =
            std::find_if(entries_->rbegin(), entries_->rend(), [&](const auto& entry) { return *entry == listener; });
        return found == entries_->rend() ? nullptr : *found;
    }

    /// Removes empty entries. Makes a copy first if an `Invoke` is iterating over the entries.
    Entries& Editable() {
        if (entries_.use_count() != 1) entries_ = std::make_shared<Entries>(entries_ ? *entries_ : Entries());
        std::erase_if(*entries_, IsRemoved);
        return *entries_;
    }

    std::shared_ptr<Entries> entries_;
};
