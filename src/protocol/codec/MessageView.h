#pragma once

#include <string>

#include "base/Bytes.h"
#include "protocol/schema/TypeInfo.h"

namespace ProtoBuf {

class CodedInputStream;
class CodedOutputStream;

/// Writes the record's fields, without the record's length. Omits fields that have their defaults, except packed lists.
void Encode(const TypeInfo& type, const void* record, CodedOutputStream& writer);
/// Resets the record and reads to the end of the input. If this function throws, the record may be partly filled.
void Decode(const TypeInfo& type, void* record, CodedInputStream& reader);

/// Refers to a message of any class, without owning it. Every record converts to this type.
class MessageView {
public:
    template <Record T>
    MessageView(const T& record) : MessageView(T::kType, &record) {}
    MessageView(const TypeInfo& type, const void* record) : type_(&type), record_(record) {}

    const TypeInfo& Type() const { return *type_; }
    const void* Address() const { return record_; }

    /// Returns null if the message has another class.
    template <Record T>
    const T* TryAs() const {
        return type_ == &T::kType ? static_cast<const T*>(record_) : nullptr;
    }
    /// Throws `std::logic_error` if the message has another class.
    template <Record T>
    const T& As() const {
        CheckType(T::kType);
        return *static_cast<const T*>(record_);
    }

    void Encode(CodedOutputStream& writer) const { ProtoBuf::Encode(*type_, record_, writer); }
    Bytes ToBytes() const;
    /// Returns a text for a log, with a placeholder for each secret.
    std::string ToString() const;

private:
    void CheckType(const TypeInfo& wanted) const;

    const TypeInfo* type_;
    const void* record_;
};

}  // namespace ProtoBuf
