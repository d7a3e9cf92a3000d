/*
 * Reads, checks and runs calls that content binds to events: ReadEventBindings checks operation
 * names while reading, and Call passes the operation on to its target.
 */
#include "engine/scene/StoredEvent.h"

#include "base/Format.h"

void EventBinding::Describe(Fields& fields) {
    fields.Field("target", &EventBinding::target);
    fields.Field("operation", &EventBinding::operation);
    fields.Field("argument", &EventBinding::argument);
}

void EventBinding::Call(const Json& eventValue) const {
    if (target) target->CallOperation(operation, argument.IsNull() ? eventValue : argument);
}

std::vector<EventBinding> ReadEventBindings(const Json& json, FieldReader& reader) {
    std::vector<EventBinding> bindings;
    FieldCodec<std::vector<EventBinding>>::Read(bindings, json, reader);
    for (const auto& [target, operation, argument] : bindings) {
        // A binding without a target passes unchecked, and one with a problem stays in the list.
        if (target && !target->Type().fields().HasOperation(operation)) {
            reader.AddProblem(json, Format("{0} has no operation \"{1}\"", target->Type().name, operation));
        }
    }
    return bindings;
}
