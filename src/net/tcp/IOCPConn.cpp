/*
 * Runs the receive side of a socket. Each readable event starts a bounded run of receives, and
 * after each one the reader decides whether to go on and which range the next bytes fill. The
 * waiting callback holds the loop's shared reference, so the loop, its buffer and its reader live
 * until no new wait is registered. The destructor then gives the buffer back to the pool.
 */
#include "net/tcp/IOCPConn.h"

#include <utility>

#include "base/Guard.h"
#include "net/transport/BufferManager.h"

namespace Net::Tcp::Common {
namespace {

/// The maximum number of receives for one socket before the socket thread serves the other sockets.
constexpr int kReceivesPerTurn = 16;

class ReceiveLoop : public std::enable_shared_from_this<ReceiveLoop> {
public:
    ReceiveLoop(std::shared_ptr<IIOCP> reader, SocketPtr socket)
        : reader_(std::move(reader)), socket_(std::move(socket)) {
        reader_->IOCPInitialize(context_);
    }

    ~ReceiveLoop() { IOCPConn::Push(context_); }

    void WaitForBytes() {
        socket_->WhenReadable([self = shared_from_this()] {
            if (!Guard([&] { self->ReceiveArrived(); })) IOCPConn::Close(*self->reader_);
        });
    }

private:
    void ReceiveArrived() {
        for (int turn = 0; turn < kReceivesPerTurn; ++turn) {
            const auto received = socket_->Receive(context_.Range());
            if (!received) break;
            if (*received == 0) return IOCPConn::Close(*reader_);

            // Computed before `IOCPReceived`, which changes the range. A filled range suggests
            // that more bytes are waiting: with a count of 4096, 4096 received bytes lead to
            // another turn at once, while 1000 end the run and wait for the next event.
            const bool mayBeMore = *received == context_.count;
            context_.bytesTransferred = *received;
            if (!reader_->IOCPReceived(context_)) return;
            if (!mayBeMore) break;
        }
        WaitForBytes();
    }

    const std::shared_ptr<IIOCP> reader_;
    const SocketPtr socket_;
    ReceiveContext context_ = IOCPConn::Pop();
};

}  // namespace

void IOCPConn::Start(std::shared_ptr<IIOCP> reader) {
    SocketPtr socket = reader->Socket();
    if (!socket) return Close(*reader);
    std::make_shared<ReceiveLoop>(std::move(reader), std::move(socket))->WaitForBytes();
}

ReceiveContext IOCPConn::Pop() {
    ReceiveContext context;
    Net::Common::BufferManager::Alloc(context);
    return context;
}

void IOCPConn::Push(ReceiveContext& context) { Net::Common::BufferManager::Free(context); }

void IOCPConn::Close(IIOCP& reader) {
    Guard([&] { reader.IOCPClose(); });
}

void IOCPConn::Close(const SocketPtr& socket) {
    if (socket) socket->Close();
}

}  // namespace Net::Tcp::Common
