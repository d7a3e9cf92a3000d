#pragma once

#include <any>
#include <string_view>

#include "engine/object/CallbackList.h"

struct XEventArgs {
    std::string_view name;
    std::any data;
};

/// Sends named events to its listeners, in the order in which the listeners were added.
class TEventDispatcher {
public:
    static constexpr std::string_view EVENT_TYPE_COMPLETE = "EVENT_TYPE_COMPLETE";

    /// If a listener throws, the remaining listeners are not called, and the caller gets the exception.
    void DispatchEvent(std::string_view eventName, std::any data = {}) {
        const XEventArgs event{eventName, std::move(data)};
        for (const auto& listener : eventListener.Snapshot()) listener(*this, event);
    }

    CallbackList<TEventDispatcher& /*sender*/, const XEventArgs&> eventListener;
};
