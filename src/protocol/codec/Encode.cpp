#include <cassert>

#include "protocol/codec/MessageView.h"
#include "protocol/schema/VisitScalar.h"
#include "protocol/streams/CodedOutputStream.h"

namespace ProtoBuf {
namespace {

template <class T>
const T& As(const void* value) {
    return *static_cast<const T*>(value);
}

/// A record that is present is never default, whatever it holds.
bool IsDefault(ValueKind kind, const void* value) {
    if (kind == ValueKind::Record) return false;
    return VisitScalar(kind, value, []<class T>(const T& scalar) { return scalar == T(); });
}

void WriteValue(const FieldInfo& field, const void* value, CodedOutputStream& writer) {
    switch (field.kind) {
        case ValueKind::Int32: return writer.WriteInt32(As<int32_t>(value));
        case ValueKind::Int64: return writer.WriteInt64(As<int64_t>(value));
        case ValueKind::UInt32: return writer.WriteUInt32(As<uint32_t>(value));
        case ValueKind::SInt32: return writer.WriteSInt32(As<int32_t>(value));
        case ValueKind::SInt64: return writer.WriteSInt64(As<int64_t>(value));
        case ValueKind::Bool: return writer.WriteBool(As<bool>(value));
        case ValueKind::Enum: return writer.WriteEnum(As<int32_t>(value));
        case ValueKind::Float: return writer.WriteFloat(As<float>(value));
        case ValueKind::Double: return writer.WriteDouble(As<double>(value));
        case ValueKind::String: return writer.WriteString(As<std::string>(value));
        case ValueKind::Record:
            return writer.WriteMessage([&](CodedOutputStream&) { Encode(*field.type, value, writer); });
    }
}

/// Also an empty list is written, as its tag and an empty block.
void WritePacked(const FieldInfo& field, const void* record, CodedOutputStream& writer) {
    writer.WriteTag(field.tag);
    writer.WriteRepeated([&](CodedOutputStream&) {
        field.ForEachValue(record, [&](const void* value) { WriteValue(field, value, writer); });
    });
}

void WriteField(const FieldInfo& field, const void* record, CodedOutputStream& writer) {
    if (field.shape == FieldShape::Packed) return WritePacked(field, record, writer);
    field.ForEachValue(record, [&](const void* value) {
        if (field.shape != FieldShape::List && IsDefault(field.kind, value)) return;
        writer.WriteTag(field.tag);
        WriteValue(field, value, writer);
    });
}

}  // namespace

void Encode(const TypeInfo& type, const void* record, CodedOutputStream& writer) {
    [[maybe_unused]] size_t oneOfMembers = 0;
    for (const FieldInfo& field : type.fields) {
        if (field.shape == FieldShape::OneOf) oneOfMembers += field.CountIn(record);
        WriteField(field, record, writer);
    }
    assert(oneOfMembers <= 1 && "only one member of a oneof may be set");
}

}  // namespace ProtoBuf
