/*
 * Reads a message into a record whose layout is known only from its field table. `Decode` clears
 * the record, then a `Decoder` looks up each tag in the table, picks the storage by the field's
 * shape and the reading function by its kind. Nested records and map entries come back to
 * `ReadFields`, so one decoder serves the whole message tree and its count of value bytes spans
 * all levels. Malformed input ends in an exception, which can leave the record partly filled.
 */
#include <algorithm>
#include <vector>

#include "base/Format.h"
#include "protocol/codec/MessageView.h"
#include "protocol/schema/VisitScalar.h"
#include "protocol/streams/CodedInputStream.h"

namespace ProtoBuf {
namespace {

/// The maximum total size of the list elements and optional values of one decoded message, in bytes. A limit for the
/// input is not enough, because two bytes of input can create a record of hundreds of bytes.
constexpr size_t kMaxValueBytes = 4 * size_t{CodedInputStream::DefaultSizeLimit};

// The cast is unchecked, so `T`, deduced from the reading function, has to match the type the
// field stores.
template <class T>
void Store(void* target, T value) {
    *static_cast<T*>(target) = std::move(value);
}

/// Sorts instead of hashing, because a sender could choose keys with colliding hashes.
bool HasRepeatedKey(const FieldInfo& map, const void* record) {
    const FieldInfo& key = map.type->fields.front();
    std::vector<const void*> keys;
    keys.reserve(map.CountIn(record));
    map.ForEachValue(record, [&](const void* entry) { keys.push_back(key.In(entry)); });
    // `keys.front()` needs at least one entry. The caller ensures this by asking only about maps
    // with more than one.
    return VisitScalar(key.kind, keys.front(), [&]<class Key>(const Key&) {
        const auto keyAt = [](const void* address) -> const Key& { return *static_cast<const Key*>(address); };
        std::ranges::sort(keys, {}, keyAt);
        // Sorting puts equal keys side by side: 7, 3, 7 becomes 3, 7, 7, and the neighbours 7 and
        // 7 are found.
        return std::ranges::adjacent_find(keys, {}, keyAt) != keys.end();
    });
}

// `noinline` keeps this rarer check out of `ReadFields`, where `flatten` would otherwise inline
// it.
[[gnu::noinline]] void CheckMapKeys(const TypeInfo& type, const void* record) {
    for (const FieldInfo& field : type.fields) {
        if (field.shape == FieldShape::Map && field.CountIn(record) > 1 && HasRepeatedKey(field, record)) {
            throw InvalidProtocolBufferException(
                Format("The map {0}.{1} has the same key twice.", type.name, field.name));
        }
    }
}

/// Starts the search at the previous field, because fields mostly arrive in the table's order.
const FieldInfo* FindField(std::span<const FieldInfo> fields, const FieldInfo* start, uint32_t tag) {
    // With five fields and a start at index 2, the search visits 2, 3, 4 and then 0, 1. Starting
    // at the previous field, not after it, finds repeated list elements at once.
    for (const FieldInfo* field = start; field != fields.data() + fields.size(); ++field) {
        if (field->tag == tag) return field;
    }
    for (const FieldInfo* field = fields.data(); field != start; ++field) {
        if (field->tag == tag) return field;
    }
    return nullptr;
}

class Decoder {
public:
    explicit Decoder(CodedInputStream& reader) : reader_(reader) {}

    /// Requires a record with all fields at their defaults. `flatten` inlines the functions that read simple fields.
    [[gnu::flatten]] void ReadFields(const TypeInfo& type, void* record) {
        const FieldInfo* last = type.fields.data();
        const FieldInfo* oneOfMember = nullptr;
        bool hasMap = false;
        // A tag of zero ends the record.
        while (const uint32_t tag = reader_.ReadTag()) {
            const FieldInfo* field = FindField(type.fields, last, tag);
            if (!field) {
                // Unknown fields are skipped without an error, and `last` keeps its place.
                reader_.SkipLastField();
                continue;
            }
            if (field->shape == FieldShape::OneOf) {
                // The last member in the input wins. One pointer suffices because all `OneOf`
                // fields of a type are treated as a single group.
                if (oneOfMember) oneOfMember->ClearIn(record);
                oneOfMember = field;
            }
            hasMap |= field->shape == FieldShape::Map;
            ReadField(*field, record);
            last = field;
        }
        // Waits until all fields are read, because the entries of a map may be spread over the
        // input.
        if (hasMap) CheckMapKeys(type, record);
    }

private:
    void ReadField(const FieldInfo& field, void* record) {
        switch (field.shape) {
            case FieldShape::Single: return ReadValue(field, field.In(record));
            case FieldShape::Optional:
            case FieldShape::OneOf: return ReadValue(field, Add(field, record));
            case FieldShape::List: return Append(field, record, [&](void* element) { ReadValue(field, element); });
            case FieldShape::Packed:
                return reader_.ReadRepeated([&](CodedInputStream&) {
                    Append(field, record, [&](void* element) { ReadValue(field, element); });
                });
            case FieldShape::Map:
                return reader_.ReadMapItor([&](CodedInputStream&) {
                    // An entry is read like a record whose first field is the key and whose second
                    // is the value.
                    Append(field, record, [&](void* entry) { ReadFields(*field.type, entry); });
                });
        }
    }

    void ReadValue(const FieldInfo& field, void* value) {
        switch (field.kind) {
            case ValueKind::Int32: return Store(value, reader_.ReadInt32());
            case ValueKind::Int64: return Store(value, reader_.ReadInt64());
            case ValueKind::UInt32: return Store(value, reader_.ReadUInt32());
            case ValueKind::SInt32: return Store(value, reader_.ReadSInt32());
            case ValueKind::SInt64: return Store(value, reader_.ReadSInt64());
            case ValueKind::Bool: return Store(value, reader_.ReadBool());
            case ValueKind::Enum: return Store(value, reader_.ReadEnum());
            case ValueKind::Float: return Store(value, reader_.ReadFloat());
            case ValueKind::Double: return Store(value, reader_.ReadDouble());
            case ValueKind::String: return Store(value, reader_.ReadString());
            case ValueKind::Record:
                return reader_.ReadMessage([&](CodedInputStream&) { ReadFields(*field.type, value); });
        }
    }

    void Append(const FieldInfo& field, void* record, auto&& read) {
        void* element = Add(field, record);
        try {
            read(element);
        } catch (...) {
            // Drops the element whose reading failed. If the third element throws, the count is 3
            // and the list is cut back to 2.
            field.container->truncate(field.In(record), field.CountIn(record) - 1);
            throw;
        }
    }

    void* Add(const FieldInfo& field, void* record) {
        // Counted before the value is created, so the limit stops the growth first. The total
        // never shrinks, even when a oneof member is cleared or an element is dropped.
        valueBytes_ += field.container->valueSize;
        if (valueBytes_ > kMaxValueBytes) throw InvalidProtocolBufferException::SizeLimitExceeded();
        return field.AddTo(record);
    }

    CodedInputStream& reader_;
    size_t valueBytes_ = 0;
};

}  // namespace

void Decode(const TypeInfo& type, void* record, CodedInputStream& reader) {
    // Lists are appended to and absent fields are not touched, so old content would otherwise mix
    // with the new.
    for (const FieldInfo& field : type.fields) field.ClearIn(record);
    Decoder(reader).ReadFields(type, record);
}

}  // namespace ProtoBuf
