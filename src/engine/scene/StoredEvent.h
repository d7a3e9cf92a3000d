#pragma once

#include <tuple>

#include "engine/object/CallbackList.h"
#include "engine/scene/Component.h"

/// A call defined in content: {"target": "../Door:Hinge", "operation": "Open", "argument": 90}.
struct EventBinding {
    Ref<Component> target;
    std::string operation;
    Json argument;

    static void Describe(Fields& fields);
    /// Calls the operation with `argument`, or with `eventValue` if `argument` is null. Does nothing if the target was
    /// destroyed or has no such operation. Exceptions are logged.
    void Call(const Json& eventValue = {}) const;
};

/// Adds a problem to `reader` for each binding whose target does not have the operation.
std::vector<EventBinding> ReadEventBindings(const Json& json, FieldReader& reader);

/// An event to which content can bind operations. The operations are called before the listeners added by code. If the
/// event has several arguments, an operation receives them as one `std::tuple`. Copies keep the bindings, but not the
/// listeners.
template <class... Arguments>
class StoredEvent : public CallbackList<Arguments...> {
public:
    StoredEvent() = default;
    StoredEvent(const StoredEvent& other) : CallbackList<Arguments...>(), bindings(other.bindings) {}
    StoredEvent& operator=(const StoredEvent& other) {
        bindings = other.bindings;
        return *this;
    }

    void Invoke(Arguments... arguments) const {
        for (const EventBinding& binding : std::vector(bindings)) binding.Call(ValueOf(arguments...));
        CallbackList<Arguments...>::Invoke(arguments...);
    }

    std::vector<EventBinding> bindings;

private:
    static Json ValueOf(const Arguments&... arguments) {
        if constexpr (sizeof...(Arguments) == 0) {
            return {};
        } else if constexpr (sizeof...(Arguments) == 1) {
            return ToJson(arguments...);
        } else {
            return Json::Array{ToJson(arguments)...};
        }
    }
};

template <class... Arguments>
struct FieldCodec<StoredEvent<Arguments...>> {
    using Event = StoredEvent<Arguments...>;
    using Bindings = FieldCodec<std::vector<EventBinding>>;

    static void Read(Event& event, const Json& json, FieldReader& reader) {
        event.bindings = ReadEventBindings(json, reader);
    }
    static Json Write(const Event& event) { return Bindings::Write(event.bindings); }
    static void Relink(Event& event, Relinker& relinker) { Bindings::Relink(event.bindings, relinker); }
};

template <class... Values>
struct FieldCodec<std::tuple<Values...>> {
    static void Read(std::tuple<Values...>& values, const Json& json, FieldReader& reader) {
        size_t place = 0;
        const auto readAll = [&](Values&... value) {
            (FieldCodec<Values>::Read(value, json.AsArray().at(place++), reader), ...);
        };
        std::apply(readAll, values);
    }
};
