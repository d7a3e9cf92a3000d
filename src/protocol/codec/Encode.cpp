/*
 * Writes a record by walking its field table in order. The shape of a field decides the framing,
 * meaning whether values carry tags and whether defaults are dropped, and the kind decides which
 * writer function is used. Nested records return to `Encode`, so the same rules hold at each
 * depth.
 */
#include <cassert>

#include "protocol/codec/MessageView.h"
#include "protocol/streams/CodedOutputStream.h"

namespace ProtoBuf {
namespace {

using Writer = CodedOutputStream;

bool IsDefault(const std::string& text) { return text.empty(); }
bool IsDefault(auto number) { return number == 0; }

/// Selects whether a scalar is written with its tag, and whether a default value is omitted.
enum class Framing { TaggedUnlessDefault, Tagged, Bare };

// `T` must be the type the field stores, because the value arrives as an untyped pointer. The
// framing is a template argument, so its tests are settled at compile time.
template <Framing kFraming, class T, auto kWrite>
void WriteScalar(const FieldInfo& field, const void* value, Writer& writer) {
    const T& scalar = *static_cast<const T*>(value);
    if (kFraming == Framing::TaggedUnlessDefault && IsDefault(scalar)) return;
    if (kFraming != Framing::Bare) writer.WriteTag(field.tag);
    (writer.*kWrite)(scalar);
}

/// Writes the record even if all its fields have their defaults.
void WriteRecord(const FieldInfo& field, const void* value, Writer& writer) {
    writer.WriteTag(field.tag);
    writer.WriteMessage([&](Writer&) { Encode(*field.type, value, writer); });
}

template <Framing kFraming>
void WriteValue(const FieldInfo& field, const void* value, Writer& writer) {
    switch (field.kind) {
        case ValueKind::Int32: return WriteScalar<kFraming, int32_t, &Writer::WriteInt32>(field, value, writer);
        case ValueKind::Int64: return WriteScalar<kFraming, int64_t, &Writer::WriteInt64>(field, value, writer);
        case ValueKind::UInt32: return WriteScalar<kFraming, uint32_t, &Writer::WriteUInt32>(field, value, writer);
        case ValueKind::SInt32: return WriteScalar<kFraming, int32_t, &Writer::WriteSInt32>(field, value, writer);
        case ValueKind::SInt64: return WriteScalar<kFraming, int64_t, &Writer::WriteSInt64>(field, value, writer);
        case ValueKind::Bool: return WriteScalar<kFraming, bool, &Writer::WriteBool>(field, value, writer);
        case ValueKind::Enum: return WriteScalar<kFraming, int32_t, &Writer::WriteEnum>(field, value, writer);
        case ValueKind::Float: return WriteScalar<kFraming, float, &Writer::WriteFloat>(field, value, writer);
        case ValueKind::Double: return WriteScalar<kFraming, double, &Writer::WriteDouble>(field, value, writer);
        case ValueKind::String: return WriteScalar<kFraming, std::string, &Writer::WriteString>(field, value, writer);
        // Ignores the framing: a record is written with its tag in any case.
        case ValueKind::Record: return WriteRecord(field, value, writer);
    }
}

template <Framing kFraming>
void WriteValues(const FieldInfo& field, const void* record, Writer& writer) {
    field.ForEachValue(record, [&](const void* value) { WriteValue<kFraming>(field, value, writer); });
}

void WriteField(const FieldInfo& field, const void* record, Writer& writer) {
    if (field.shape == FieldShape::Single) {
        // A single number that is 0 or a string that is empty produces no bytes, and the decoder's
        // cleared record supplies the same value.
        WriteValue<Framing::TaggedUnlessDefault>(field, field.In(record), writer);
    } else if (field.kind == ValueKind::Record) {
        // Tested before the list shapes, so that each record in a list gets a tag of its own.
        field.ForEachValue(record, [&](const void* value) { WriteRecord(field, value, writer); });
    } else if (field.shape == FieldShape::Packed) {
        // An empty list is also written, as a tag and an empty block.
        writer.WriteTag(field.tag);
        // The list 3, 0, 5 becomes one tag and a block of three bare values. The zero has to stay,
        // or the later elements would move up.
        writer.WriteRepeated([&](Writer&) { WriteValues<Framing::Bare>(field, record, writer); });
    } else if (field.shape == FieldShape::List) {
        // Each element repeats the tag, and defaults are kept for the same reason as in a packed
        // list.
        WriteValues<Framing::Tagged>(field, record, writer);
    } else {
        // An optional value or oneof member that holds its default is left out, so the receiver
        // sees it as not set.
        WriteValues<Framing::TaggedUnlessDefault>(field, record, writer);
    }
}

}  // namespace

// `flatten` inlines the functions that write simple fields.
[[gnu::flatten]] void Encode(const TypeInfo& type, const void* record, CodedOutputStream& writer) {
    // The count is used only by the assertion, which disappears when `NDEBUG` is defined. It runs
    // over all `OneOf` fields of the type as one group.
    [[maybe_unused]] size_t oneOfMembers = 0;
    for (const FieldInfo& field : type.fields) {
        if (field.shape == FieldShape::OneOf) oneOfMembers += field.CountIn(record);
        WriteField(field, record, writer);
    }
    assert(oneOfMembers <= 1 && "only one member of a oneof may be set");
}

}  // namespace ProtoBuf
