#pragma once

#include <string_view>

#include "base/Json.h"
#include "base/Result.h"
#include "protocol/codec/MessageView.h"

namespace ProtoBuf {

enum class Secrets { Shown, Hidden };

constexpr std::string_view kHiddenSecret = "<hidden>";

/// An object with every field under its name, in the schema's order. What is absent is null, an enumeration's member
/// is its name (its number if it has none), and a map is an object.
Json MessageToJson(MessageView message, Secrets secrets = Secrets::Shown);

/// Fills a record that has all its fields at their defaults. Members that are unknown, missing or null are passed over;
/// a value of the wrong type or range fails with the path of its field.
Status ReadMessageJson(const TypeInfo& type, void* record, const Json& json);

template <Record T>
Result<T> MessageFromJson(const Json& json) {
    T record;
    if (const Status status = ReadMessageJson(T::kType, &record, json); !status) return Failure{status.Error()};
    return record;
}

}  // namespace ProtoBuf
