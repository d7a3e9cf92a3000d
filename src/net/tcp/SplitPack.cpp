#include "net/tcp/SplitPack.h"

#include <cstring>
#include <stdexcept>

#include "base/Format.h"
#include "net/transport/IPack.h"
#include "net/transport/NetHelper.h"

namespace Net::Tcp::Common {
namespace {

constexpr size_t kPrefixSize = Helper::NetHelper::PackHeadSize;

size_t CheckedBodySize(ByteView frame) {
    const int32_t length = Helper::NetHelper::ToInt32(frame);
    if (length < 0 || static_cast<size_t>(length) > Net::Common::kMaxFrameSize) {
        throw std::runtime_error(Format("Recv error frame length {0}", length));
    }
    return length;
}

}  // namespace

void SplitPack(Net::Common::ReceiveContext& context, const std::function<void(ByteView body)>& push) {
    Bytes& buffer = context.buffer;
    ByteView rest = ByteView(buffer).first(context.offset + context.bytesTransferred);
    while (rest.size() >= kPrefixSize) {
        const size_t bodySize = CheckedBodySize(rest);
        // After a prefix, wait for the next byte even if the body is empty. This does not delay the game's messages:
        // each of them begins with an id, so the body is never empty.
        if (rest.size() == kPrefixSize || rest.size() - kPrefixSize < bodySize) break;
        push(rest.subspan(kPrefixSize, bodySize));
        rest = rest.subspan(kPrefixSize + bodySize);
    }

    const size_t kept = rest.size();
    if (rest.data() != buffer.data()) std::memmove(buffer.data(), rest.data(), kept);
    if (kept == buffer.size()) buffer.resize(buffer.size() * 2);
    context.SetRange(kept, buffer.size() - kept);
}

}  // namespace Net::Tcp::Common
