// Splits the bytes into receives of one size for the frame splitter and the default codec. The frames must be the same
// as those of a reader of the whole stream. The first byte selects the size of a receive.

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

#include "net/tcp/SplitPack.h"
#include "net/transport/CPack.h"
#include "net/transport/NetHelper.h"

namespace {

using namespace Net::Common;

/// Much smaller than the real buffer, so that short inputs make it grow.
constexpr size_t kFirstBufferSize = 8;

struct Outcome {
    std::vector<Bytes> bodies;
    bool refused = false;

    bool operator==(const Outcome&) const = default;
};

Outcome ReadWhole(ByteView stream) {
    Outcome outcome;
    while (stream.size() >= 4) {
        const int64_t length = Helper::NetHelper::ToInt32(stream);
        stream = stream.subspan(4);
        outcome.refused = length < 0 || length > static_cast<int64_t>(kMaxFrameSize);
        if (outcome.refused || stream.empty() || length > std::ssize(stream)) break;
        outcome.bodies.push_back(ToBytes(stream.first(length)));
        stream = stream.subspan(length);
    }
    return outcome;
}

Outcome ReadInPieces(ByteView stream, size_t pieceSize) {
    const size_t largestBuffer = kFirstBufferSize + 2 * stream.size();
    ReceiveContext context{.buffer = Bytes(kFirstBufferSize), .count = kFirstBufferSize};
    Outcome outcome;
    try {
        for (; !stream.empty(); stream = stream.subspan(context.bytesTransferred)) {
            context.bytesTransferred = std::min({stream.size(), pieceSize, context.count});
            std::ranges::copy(stream.first(context.bytesTransferred), context.Range().begin());
            Net::Tcp::Common::SplitPack(context, [&](ByteView body) { outcome.bodies.push_back(ToBytes(body)); });
            if (context.count == 0 || context.buffer.size() > largestBuffer) std::abort();
        }
    } catch (const std::runtime_error&) {
        outcome.refused = true;
    }
    return outcome;
}

void Decode(const std::vector<Bytes>& bodies) try {
    const Bytes key(16);
    Crypto::AesDecryptor decryptor(key, key);
    for (size_t index = 0; index < bodies.size(); ++index) {
        CPack().Decode(bodies[index], decryptor, index % kFrameIndexCount);
    }
} catch (const std::runtime_error&) {
    // Rejecting the input is correct. Only the sanitizers detect faults here.
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size == 0) return 0;
    const ByteView stream(data + 1, size - 1);
    const Outcome outcome = ReadInPieces(stream, data[0] + 1);
    if (outcome != ReadWhole(stream)) std::abort();
    Decode(outcome.bodies);
    return 0;
}
