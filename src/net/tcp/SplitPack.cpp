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
        // A frame with an empty body is passed on only when the next byte has arrived. The game never sends an empty
        // body, because each message begins with an id.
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
