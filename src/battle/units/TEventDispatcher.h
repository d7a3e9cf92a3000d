#pragma once

#include <any>
#include <string_view>

#include "engine/object/CallbackList.h"

struct XEventArgs {
    std::string_view name;
    std::any data;
};

/// Tells its listeners of named events, at once and in their order.
class TEventDispatcher {
public:
    static constexpr std::string_view EVENT_TYPE_COMPLETE = "EVENT_TYPE_COMPLETE";

    /// What a listener throws ends the dispatch and reaches the caller.
    void DispatchEvent(std::string_view eventName, std::any data = {}) {
        const XEventArgs event{eventName, std::move(data)};
        for (const auto& listener : eventListener.Snapshot()) listener(*this, event);
    }

    CallbackList<TEventDispatcher& /*sender*/, const XEventArgs&> eventListener;
};
