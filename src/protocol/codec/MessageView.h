#pragma once

#include <string>

#include "base/Bytes.h"
#include "protocol/schema/TypeInfo.h"

namespace ProtoBuf {

class CodedInputStream;
class CodedOutputStream;

/// Appends the fields that are not at their defaults, without a length of the record's own.
void Encode(const TypeInfo& type, const void* record, CodedOutputStream& writer);
/// Resets the record and reads it up to the end of the input. When that throws, the record is left partly filled.
void Decode(const TypeInfo& type, void* record, CodedInputStream& reader);

/// Borrows a message of any class together with its table. A parameter of this type takes every record as it is.
class MessageView {
public:
    template <Record T>
    MessageView(const T& record) : MessageView(T::kType, &record) {}
    MessageView(const TypeInfo& type, const void* record) : type_(&type), record_(record) {}

    const TypeInfo& Type() const { return *type_; }
    const void* Address() const { return record_; }

    /// Nothing for a message of another class.
    template <Record T>
    const T* TryAs() const {
        return type_ == &T::kType ? static_cast<const T*>(record_) : nullptr;
    }
    /// Throws `std::logic_error` for a message of another class.
    template <Record T>
    const T& As() const {
        CheckType(T::kType);
        return *static_cast<const T*>(record_);
    }

    void Encode(CodedOutputStream& writer) const { ProtoBuf::Encode(*type_, record_, writer); }
    Bytes ToBytes() const;
    /// For logs: the class and its fields, with a placeholder for every secret.
    std::string ToString() const;

private:
    void CheckType(const TypeInfo& wanted) const;

    const TypeInfo* type_;
    const void* record_;
};

}  // namespace ProtoBuf
