// A libFuzzer target for the decoder. The first two bytes choose the class; the rest is the message.

#include <cstdlib>
#include <optional>

#include "protocol/codec/IMessage.h"
#include "protocol/streams/CodedInputStream.h"
#include "protocol/streams/MemoryStream.h"

namespace ProtoBuf {
namespace {

/// Delivers a few bytes at each read, so that values straddle the refills.
class ChoppedStream : public MemoryStream {
public:
    using MemoryStream::MemoryStream;
    size_t Read(std::span<uint8_t> target) override { return MemoryStream::Read(target.first(1 + Position() % 13)); }
};

/// The message encoded again; nothing if it is malformed. Any other exception is a finding.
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

    // Map entries of nothing but defaults are lost in the second round; after it nothing may change.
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
