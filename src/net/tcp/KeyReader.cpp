/*
 * Reads a length head and then a body of that length, with each range covering just the bytes
 * still missing. When the range is empty, the phase is complete, and the body overwrites the head
 * from offset 0 of the same buffer.
 */
#include "net/tcp/KeyReader.h"

#include "base/Format.h"
#include "base/Log.h"
#include "net/tcp/AesKeyIV.h"
#include "net/tcp/IOCPConn.h"
#include "net/transport/BufferManager.h"
#include "net/transport/NetHelper.h"

namespace Net::Tcp::Common {

// The body is read into the pooled buffer without growing it, so the longest message must fit.
static_assert(KeyReader::kMaxMessageSize <= Net::Common::BufferManager::kBufferSize);

void KeyReader::IOCPInitialize(ReceiveContext& context) { context.SetRange(0, Helper::NetHelper::PackHeadSize); }

bool KeyReader::IOCPReceived(ReceiveContext& context) {
    // A body of 100 bytes that arrives as 60 and 40 moves the range from (0, 100) to (60, 40) and
    // then to (100, 0). The final offset is thus the length of the message.
    context.SetRange(context.offset + context.bytesTransferred, context.count - context.bytesTransferred);
    if (context.count > 0) return true;
    if (readState_ == ReadState::Head) return ReadHead(context);
    ReadBody(ByteView(context.buffer).first(context.offset));
    return false;
}

bool KeyReader::ReadHead(ReceiveContext& context) {
    const int32_t length = Helper::NetHelper::ToInt32(context.buffer);
    if (length < 1 || length > kMaxMessageSize) {
        Log::Error(Format("Recv error key message length {0}", length));
        readState_ = ReadState::Done;
        IOCPConn::Close(*this);
        return false;
    }
    context.SetRange(0, length);
    readState_ = ReadState::Body;
    return true;
}

void KeyReader::ReadBody(ByteView cipherText) {
    // Set first, so that `IsDone` is true even if decrypting or `Accept` throws.
    readState_ = ReadState::Done;
    const std::optional<Bytes> key = Decrypt(cipherText);
    if (key && AesKeyIV::Check(*key)) return Accept(*key);
    if (key) Log::Error(Format("Aes Key IV len error {0}", key->size()));
    IOCPConn::Close(*this);
}

}  // namespace Net::Tcp::Common
