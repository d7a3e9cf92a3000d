/*
 * Wraps a message in an envelope that names its type, and unwraps it again. The sender's name
 * comes from `GetPType`, so a hook can change it; the receiver looks that name up to create the
 * message that it then fills.
 */
#include "protocol/registry/ProtoHelper.h"

#include <stdexcept>

#include "base/Format.h"
#include "protocol/registry/PType.h"
#include "protocol/streams/CodedInputStream.h"
#include "protocol/streams/CodedOutputStream.h"
#include "protocol/streams/MemoryStream.h"

namespace ProtoBuf {

Bytes ProtoHelper::EncodeWithName(MessageView message) {
    const std::string_view name = PType::GetPType(message).fullName;
    // The length must fit in the single byte written below.
    if (name.size() > 255) throw std::length_error(Format("PB:name->{0} is To Long {1} > 255", name, name.size()));

    MemoryStream envelope;
    CodedOutputStream writer(envelope);
    writer.WriteRawByte(static_cast<uint32_t>(name.size()));
    writer.WriteRawBytes(AsBytes(name));
    message.Encode(writer);
    writer.Flush();
    return std::move(envelope).Content();
}

ProtoHelper::NamedMessage ProtoHelper::DecodeWithName(ByteView bytes) {
    CodedInputStream reader(bytes);
    // The inner call reads the length byte first, then the outer one reads that many bytes.
    const std::string fullName(AsText(reader.ReadRawBytes(reader.ReadRawByte())));
    IMessage message = PType::CreateInstance(PType::FindType(fullName));
    message.Decode(reader);
    // "cspb.LoginAck" becomes "LoginAck". Without a dot, `npos + 1` wraps to 0 and the whole name
    // is kept.
    return {std::move(message), fullName.substr(fullName.rfind('.') + 1)};
}

}  // namespace ProtoBuf
