#pragma once

#include <memory>
#include <utility>

#include "protocol/codec/MessageView.h"

namespace ProtoBuf {

/// Owns a message whose class is known only at run time. Copies share the record.
class IMessage : public MessageView {
public:
    /// Creates a message with all fields at their defaults. Throws `std::invalid_argument` for an enumeration.
    explicit IMessage(const TypeInfo& type);
    template <Record T>
    explicit IMessage(T record) : IMessage(T::kType, new T(std::move(record))) {}

    using MessageView::Address;
    void* Address() { return owned_.get(); }

    /// Replaces the whole content. Throws `InvalidProtocolBufferException` if the input is malformed.
    void Decode(CodedInputStream& reader) { ProtoBuf::Decode(Type(), Address(), reader); }
    void Decode(ByteView bytes);

private:
    IMessage(const TypeInfo& type, void* record);

    std::shared_ptr<void> owned_;
};

}  // namespace ProtoBuf
