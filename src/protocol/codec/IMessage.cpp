/*
 * Creates records through the type's own `create` function and gives them to a shared pointer with
 * the matching `destroy`, so the last copy of a message frees the record.
 */
#include "protocol/codec/IMessage.h"

#include <stdexcept>

#include "base/Format.h"
#include "protocol/streams/CodedInputStream.h"

namespace ProtoBuf {
namespace {

void* Create(const TypeInfo& type) {
    if (!type.create) throw std::invalid_argument(Format("{0} is not a message class", type.fullName));
    return type.create();
}

}  // namespace

IMessage::IMessage(const TypeInfo& type) : IMessage(type, Create(type)) {}

IMessage::IMessage(const TypeInfo& type, void* record) : MessageView(type, record), owned_(record, type.destroy) {}

void IMessage::Decode(ByteView bytes) {
    CodedInputStream reader(bytes);
    Decode(reader);
}

}  // namespace ProtoBuf
