#pragma once

#include <string_view>

#include "base/Json.h"
#include "base/Result.h"
#include "protocol/codec/MessageView.h"

namespace ProtoBuf {

enum class Secrets { Shown, Hidden };

constexpr std::string_view kHiddenSecret = "<hidden>";

/// Returns an object with all fields in the schema's order. An absent value is null, an enumeration's value is the
/// member's name (or its number if it has none), and a map is an object.
Json MessageToJson(MessageView message, Secrets secrets = Secrets::Shown);

/// Fills a record whose fields all have their defaults. Ignores members that are unknown or null. Fails with the
/// field's path if a value has the wrong type or range.
Status ReadMessageJson(const TypeInfo& type, void* record, const Json& json);

template <Record T>
Result<T> MessageFromJson(const Json& json) {
    T record;
    if (const Status status = ReadMessageJson(T::kType, &record, json); !status) return Failure{status.Error()};
    return record;
}

}  // namespace ProtoBuf
