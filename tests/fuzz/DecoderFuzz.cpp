// The message decoder. The first two bytes select the class; the rest is the message.

#include <cstdlib>
#include <optional>

#include "protocol/codec/IMessage.h"
#include "protocol/streams/CodedInputStream.h"
#include "protocol/streams/MemoryStream.h"

namespace ProtoBuf {
namespace {

/// Returns a few bytes per read, so that values are split between reads.
class ChoppedStream : public MemoryStream {
public:
    using MemoryStream::MemoryStream;
    size_t Read(std::span<uint8_t> target) override { return MemoryStream::Read(target.first(1 + Position() % 13)); }
};

/// Decodes and encodes the message. Returns nothing if it is malformed. Any other exception is a fault.
std::optional<Bytes> Recoded(const TypeInfo& type, CodedInputStream reader) {
    IMessage message(type);
    try {
        message.Decode(reader);
    } catch (const InvalidProtocolBufferException&) {
        return std::nullopt;
    }
    message.ToString();
    return message.ToBytes();
}

void Check(const TypeInfo& type, ByteView input) {
    ChoppedStream chopped(ToBytes(input));
    const auto first = Recoded(type, CodedInputStream(input));
    if (first != Recoded(type, CodedInputStream(chopped))) std::abort();
    if (!first) return;

    // The second round may drop map entries with only default values. After that nothing may change.
    const auto second = Recoded(type, CodedInputStream(*first));
    if (!second || second != Recoded(type, CodedInputStream(*second))) std::abort();
}

}  // namespace
}  // namespace ProtoBuf

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size < 2) return 0;
    const auto types = ProtoBuf::SchemaTypes();
    const ProtoBuf::TypeInfo& type = *types[(data[0] | data[1] << 8) % types.size()];
    if (!type.IsEnum()) ProtoBuf::Check(type, {data + 2, size - 2});
    return 0;
}
