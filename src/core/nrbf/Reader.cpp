/*
 * Decodes a binary object stream in two passes. The first pass reads the records in order and
 * stores each under its id, with references kept as bare ids, because a reference may point to a
 * record that comes later. The second pass starts at the root id and replaces the references by
 * copies of their targets, which yields a tree of values. Both passes share one memory budget and
 * use the same depth limit. Failed checks surface as `Error`, and so does a premature end of the
 * data.
 */
#include "core/nrbf/Reader.h"

#include "base/ByteReader.h"
#include "core/nrbf/RecordType.h"

namespace Nrbf {
namespace {

// Applies to records nested in the stream and to chains of references, and so bounds the recursion
// of both passes.
constexpr int kMaxDepth = 32;
/// The approximate memory limit for reading a stream, in bytes. A small stream could otherwise fill the memory with
/// long runs of nulls and with repeated references.
constexpr size_t kMaxBytesHeld = 128 << 20;

/// The value of a member or an item while the stream is read: a primitive, null, or the id of a record.
struct Slot {
    // A slot without a reference that holds monostate is null. Default-constructed slots are
    // therefore null, which the runs of nulls rely on.
    std::variant<std::monostate, bool, int32_t, int64_t> primitive;
    std::optional<int32_t> reference;
};

/// An object if `type` is set, an array if `elementType` is set, otherwise a text.
struct Record {
    // `Expand` tells the kinds apart by these two pointers, so a text must leave both unset.
    std::shared_ptr<const Class> type;
    std::shared_ptr<const Type> elementType;
    std::string text;
    std::vector<Slot> slots;
};

// Serves a single stream: the read position, the records and the memory total carry over from one
// step to the next.
class StreamReader {
public:
    explicit StreamReader(ByteView stream) : in_(stream) {}

    Value ReadRoot() {
        if (in_.Read<RecordType>() != RecordType::SerializedStreamHeader) throw Error("the header is missing");
        const auto rootId = in_.Read<int32_t>();
        in_.Read<int32_t>();  // The header id is only used for remote calls.
        const auto major = in_.Read<int32_t>();
        const auto minor = in_.Read<int32_t>();
        if (major != 1 || minor != 0) throw Error("the version is not 1.0");
        // Expansion has to wait for the end of the message, when every record is known. Nested
        // records are consumed by their parents, so this loop sees the outermost ones only.
        for (RecordType type; (type = NextRecordType()) != RecordType::MessageEnd;) ReadRecord(type, 0);
        return Expand(rootId, 0);
    }

private:
    // The total only grows. Callers add the size before they allocate, so a small stream that
    // states a huge count fails early.
    void CountMemory(size_t bytes) {
        bytesHeld_ += bytes;
        if (bytesHeld_ > kMaxBytesHeld) throw Error("the stream expands to too much data");
    }

    size_t ReadCount() {
        const auto count = in_.Read<int32_t>();
        // Converted to size_t, a negative count would become an enormous one.
        if (count < 0) throw Error("a count is negative");
        return count;
    }

    std::string ReadText() { return std::string(in_.ReadCompactText()); }

    /// Returns the type of the next record. First reads the library declarations, which may precede any record.
    RecordType NextRecordType() {
        RecordType type;
        while ((type = in_.Read<RecordType>()) == RecordType::BinaryLibrary) {
            const auto id = in_.Read<int32_t>();
            // A later declaration with the same id replaces the name for the classes that follow.
            libraries_[id] = ReadText();
        }
        return type;
    }

    std::string ReadLibraryName() {
        const auto library = libraries_.find(in_.Read<int32_t>());
        if (library == libraries_.end()) throw Error("a library is not declared");
        // Counted at each use, because a four-byte id can copy a long name again and again.
        CountMemory(library->second.size());
        return library->second;
    }

    void ReadTypeDetails(Type& type) {
        // The kind comes straight from a byte of the stream and may lie outside the enumeration.
        if (type.kind > BinaryType::PrimitiveArray) throw Error("a member's type is unknown");
        // The details follow in this order: primitive type, or class name and then library. The
        // remaining kinds have no details and consume nothing.
        if (type.kind == BinaryType::Primitive || type.kind == BinaryType::PrimitiveArray) {
            type.primitive = in_.Read<PrimitiveType>();
        }
        if (type.kind == BinaryType::SystemClass || type.kind == BinaryType::Class) type.className = ReadText();
        if (type.kind == BinaryType::Class) type.library = ReadLibraryName();
    }

    std::shared_ptr<const Class> ReadClass(RecordType record) {
        auto type = std::make_shared<Class>(Class{ReadText()});
        const size_t memberCount = ReadCount();
        CountMemory(memberCount * sizeof(Member));
        // The stream holds all names, then all kinds, then all details, so these three loops
        // cannot be merged.
        for (size_t i = 0; i < memberCount; ++i) type->members.push_back({ReadText()});
        for (Member& member : type->members) member.type.kind = in_.Read<BinaryType>();
        for (Member& member : type->members) ReadTypeDetails(member.type);
        if (record == RecordType::ClassWithMembersAndTypes) type->library = ReadLibraryName();
        return type;
    }

    // The id names an earlier object whose class description is used again. A record that names
    // itself is rejected, since its own entry exists by then but has no type yet.
    std::shared_ptr<const Class> ReadReusedClass() {
        const auto earlier = records_.find(in_.Read<int32_t>());
        if (earlier == records_.end() || !earlier->second.type) throw Error("a reused class is not declared");
        return earlier->second.type;
    }

    Slot ReadPrimitive(PrimitiveType type) {
        switch (type) {
            case PrimitiveType::Boolean: return {in_.Read<uint8_t>() != 0};
            case PrimitiveType::Int32: return {in_.Read<int32_t>()};
            case PrimitiveType::Int64: return {in_.Read<int64_t>()};
        }
        // Reached for each type without a case above. Its size is not known here, so reading could
        // not continue behind it.
        throw Error("a primitive type is not supported");
    }

    /// Adds one slot, or several for a run of nulls. Throws if `slots` would exceed `count`.
    void ReadNextSlots(std::vector<Slot>& slots, size_t count, int depth) {
        const auto addNulls = [&](size_t nulls) {
            // `slots` is shorter than `count` on entry, so the subtraction cannot wrap. With 3 of
            // 5 slots filled, a run of 2 fits and a run of 3 throws. Rejecting 0 ensures that each
            // call adds a slot.
            if (nulls == 0 || nulls > count - slots.size()) throw Error("a run of nulls is too long");
            slots.resize(slots.size() + nulls);
        };
        switch (const RecordType type = NextRecordType()) {
            case RecordType::ObjectNull: return addNulls(1);
            case RecordType::ObjectNullMultiple256: return addNulls(in_.Read<uint8_t>());
            case RecordType::ObjectNullMultiple: return addNulls(ReadCount());
            case RecordType::MemberPrimitiveTyped: return slots.push_back(ReadPrimitive(in_.Read<PrimitiveType>()));
            case RecordType::MemberReference: return slots.push_back({.reference = in_.Read<int32_t>()});
            // The record stands in place of the value. It is stored under its own id like any
            // other, and the slot keeps just that id.
            default: return slots.push_back({.reference = ReadRecord(type, depth + 1)});
        }
    }

    void ReadSlots(Record& record, size_t count, int depth) {
        CountMemory(count * sizeof(Slot));
        // One call can fill several slots, so the position comes from the size and not from a
        // counter. After slot 0, a run of two nulls fills slots 1 and 2, and the next type looked
        // up is that of member 3.
        while (record.slots.size() < count) {
            const Type& type = record.type ? record.type->members[record.slots.size()].type : *record.elementType;
            // Values declared as primitive have no record type in front of them, so the declared
            // type must decide before anything is read.
            if (type.kind == BinaryType::Primitive) {
                record.slots.push_back(ReadPrimitive(type.primitive));
            } else {
                ReadNextSlots(record.slots, count, depth);
            }
        }
    }

    void ReadObject(Record& record, RecordType type, int depth) {
        // Set before the slots are read, so objects nested in this one can already reuse its
        // class.
        record.type = type == RecordType::ClassWithId ? ReadReusedClass() : ReadClass(type);
        ReadSlots(record, record.type->members.size(), depth);
    }

    void ReadArray(Record& record, RecordType type, int depth) {
        const bool statesItsType = type == RecordType::BinaryArray;
        // The operands read the array's kind and then its number of dimensions, so their order
        // must match the stream.
        if (statesItsType && (in_.Read<uint8_t>() != 0 || in_.Read<int32_t>() != 1)) {
            throw Error("only arrays of one dimension are supported");
        }
        const size_t length = ReadCount();
        // The two short array records state only a length; their element type follows from the
        // kind of record.
        Type elementType{type == RecordType::ArraySingleString ? BinaryType::String : BinaryType::Object};
        if (statesItsType) {
            elementType.kind = in_.Read<BinaryType>();
            ReadTypeDetails(elementType);
        }
        record.elementType = std::make_shared<Type>(std::move(elementType));
        ReadSlots(record, length, depth);
    }

    /// Reads a record with an id and returns the id.
    int32_t ReadRecord(RecordType type, int depth) {
        if (depth > kMaxDepth) throw Error("records are nested too deeply");
        // A record of a few bytes takes far more memory than it occupies in the stream.
        CountMemory(sizeof(Record));
        const auto id = in_.Read<int32_t>();
        const auto [entry, isNew] = records_.try_emplace(id);
        if (!isNew) throw Error("an id is used twice");
        // Reading the contents may insert nested records. The reference survives this because a
        // map does not move its entries.
        Record& record = entry->second;
        switch (type) {
            case RecordType::BinaryObjectString: record.text = ReadText(); break;
            case RecordType::ClassWithId:
            case RecordType::SystemClassWithMembersAndTypes:
            case RecordType::ClassWithMembersAndTypes: ReadObject(record, type, depth); break;
            case RecordType::BinaryArray:
            case RecordType::ArraySingleObject:
            case RecordType::ArraySingleString: ReadArray(record, type, depth); break;
            default: throw Error("a kind of record is not supported");
        }
        return id;
    }

    // Copies the record with everything it refers to. A circular reference has no end and is
    // stopped by the depth limit.
    Value Expand(int32_t id, int depth) {
        if (depth > kMaxDepth) throw Error("references are nested too deeply");
        const auto entry = records_.find(id);
        if (entry == records_.end()) throw Error("a reference has no target");
        const Record& record = entry->second;
        // Counted for each copy, not for each record. If ten arrays in a chain each refer twice to
        // the next, the last target is copied 2^10 = 1024 times.
        CountMemory(record.text.size() + record.slots.size() * sizeof(Value));
        if (!record.type && !record.elementType) return {record.text};

        std::vector<Value> values;
        values.reserve(record.slots.size());
        for (const Slot& slot : record.slots) {
            // The reference goes first, because a slot with a reference also holds monostate and
            // would otherwise turn into null.
            values.push_back(slot.reference ? Expand(*slot.reference, depth + 1)
                                            : std::visit([](auto value) { return Value{value}; }, slot.primitive));
        }
        // The copies share the class description; the member values are separate.
        if (record.type) return {Object{record.type, std::move(values)}};
        return {Array{record.elementType, std::move(values)}};
    }

    ByteReader in_;
    // Ordered maps, because the sender chooses the ids and could put all of them into one hash bucket.
    std::map<int32_t, Record> records_;
    // Library ids are looked up apart from record ids, so the same number may occur in both maps.
    std::map<int32_t, std::string> libraries_;
    size_t bytesHeld_ = 0;
};

}  // namespace

// Turns the end-of-data exception of the byte reader into an `Error`, so callers need not know the
// reader's own exception.
Value Read(ByteView stream) {
    try {
        return StreamReader(stream).ReadRoot();
    } catch (const ByteReader::EndOfData&) {
        throw Error("the stream is truncated");
    }
}

}  // namespace Nrbf
