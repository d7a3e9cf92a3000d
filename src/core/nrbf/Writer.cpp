/*
 * Serializes an object tree to the .NET binary format. The root record goes out first. Arrays and
 * non-structure objects inside a record are only referenced there and wait in a queue, which the
 * main loop drains until no record adds another; strings and structures are written in place. One
 * counter hands out the ids of objects and libraries, and two tables let later records refer back
 * to a class or library already described.
 */
#include "core/nrbf/Writer.h"

#include "base/ByteWriter.h"
#include "core/nrbf/RecordType.h"

namespace Nrbf {
namespace {

class StreamWriter {
public:
    Bytes WriteRoot(const Object& root) {
        const int32_t rootId = NextId();
        out_.Write(RecordType::SerializedStreamHeader);
        // Root id, header id and format version 1.0. NextId increments before it returns, so the
        // root's id is 1 and the fields are 1, -1, 1, 0.
        for (const int32_t field : {rootId, -1, 1, 0}) out_.Write(field);
        WriteRecord(root, rootId);
        // WriteRecord can append to the queue while this loop runs, so the loop tests for an empty
        // queue instead of counting.
        for (; !waiting_.empty(); waiting_.pop_front()) {
            const auto [record, id] = waiting_.front();
            std::visit([&, id = id](const auto* content) { WriteRecord(*content, id); }, record);
        }
        out_.Write(RecordType::MessageEnd);
        return out_.Finish();
    }

private:
    using WaitingRecord = std::variant<const Object*, const Array*>;

    int32_t NextId() { return ++lastId_; }

    void Begin(RecordType type, int32_t id) {
        out_.Write(type);
        out_.Write(id);
    }

    void WriteCount(size_t count) { out_.Write(static_cast<int32_t>(count)); }

    void DeclareLibrary(const std::string& name) {
        if (name.empty() || libraryIds_.contains(name)) return;
        // A library is a record of its own, so callers declare it before they begin the record
        // that names its id.
        Begin(RecordType::BinaryLibrary, libraryIds_[name] = NextId());
        out_.WriteCompactText(name);
    }

    void WriteTypeDetails(const Type& type) {
        if (type.kind == BinaryType::Primitive) out_.Write(type.primitive);
        if (type.kind == BinaryType::SystemClass || type.kind == BinaryType::Class)
            out_.WriteCompactText(type.className);
        if (type.kind == BinaryType::Class) out_.Write(libraryIds_.at(type.library));
    }

    void WriteClass(const Class& type, int32_t id) {
        DeclareLibrary(type.library);
        for (const Member& member : type.members) DeclareLibrary(member.type.library);
        const bool isSystem = type.library.empty();
        Begin(isSystem ? RecordType::SystemClassWithMembersAndTypes : RecordType::ClassWithMembersAndTypes, id);
        out_.WriteCompactText(type.name);
        WriteCount(type.members.size());
        for (const Member& member : type.members) out_.WriteCompactText(member.name);
        // Kinds and details form separate lists in member order: a primitive and a string member
        // give two kinds, then one primitive code.
        for (const Member& member : type.members) out_.Write(member.type.kind);
        for (const Member& member : type.members) WriteTypeDetails(member.type);
        if (!isSystem) out_.Write(libraryIds_.at(type.library));
    }

    void WriteRecord(const Object& object, int32_t id) {
        // The map keeps the id of the first object with this Class pointer. If that was 1 and this
        // object has id 5, the record holds 5, then 1, and repeats no member names.
        const auto [first, isFirst] = firstOfClass_.try_emplace(object.type.get(), id);
        if (isFirst) {
            WriteClass(*object.type, id);
        } else {
            Begin(RecordType::ClassWithId, id);
            out_.Write(first->second);
        }
        WriteSlots(object.members);
    }

    void WriteRecord(const Array& array, int32_t id) {
        const Type& elementType = *array.elementType;
        if (elementType.kind == BinaryType::String) {
            Begin(RecordType::ArraySingleString, id);
            WriteCount(array.items.size());
        } else {
            DeclareLibrary(elementType.library);
            Begin(RecordType::BinaryArray, id);
            out_.Write(uint8_t{0});  // The kind: a plain array.
            out_.Write(int32_t{1});  // The number of dimensions.
            WriteCount(array.items.size());
            out_.Write(elementType.kind);
            WriteTypeDetails(elementType);
        }
        WriteSlots(array.items);
    }

    void WriteSlots(const std::vector<Value>& values) {
        for (const Value& value : values) std::visit([&](const auto& content) { WriteSlot(content); }, value.content);
    }

    void WriteSlot(std::monostate) { out_.Write(RecordType::ObjectNull); }
    // No record type or id precedes the value, so its width must match the primitive type that
    // WriteTypeDetails announced.
    void WriteSlot(std::integral auto primitive) { out_.Write(primitive); }
    void WriteSlot(const Array& array) { WriteReference(&array); }

    void WriteSlot(const std::string& text) {
        Begin(RecordType::BinaryObjectString, NextId());
        out_.WriteCompactText(text);
    }

    void WriteSlot(const Object& object) {
        if (!object.type->isStructure) return WriteReference(&object);
        // The structure stays in place and gets a negated id: if NextId returns 7, the record
        // carries -7.
        WriteRecord(object, -NextId());
    }

    // Queues a raw pointer, so the object tree must stay alive and unchanged until WriteRoot has
    // drained the queue.
    void WriteReference(WaitingRecord record) {
        Begin(RecordType::MemberReference, waiting_.emplace_back(record, NextId()).second);
    }

    ByteWriter out_;
    int32_t lastId_ = 0;
    std::deque<std::pair<WaitingRecord, int32_t>> waiting_;
    std::map<std::string, int32_t> libraryIds_;
    std::map<const Class*, int32_t> firstOfClass_;
};

}  // namespace

Bytes Write(const Object& root) { return StreamWriter().WriteRoot(root); }

}  // namespace Nrbf
