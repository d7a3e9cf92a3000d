#include "net/udp/DatagramLoop.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "net/transport/BufferManager.h"

namespace Net::Udp::Common {
namespace {

/// A flood must leave the ticks and the other sockets their turn.
constexpr int kDatagramsPerTurn = 64;

}  // namespace

DatagramLoop::~DatagramLoop() { Net::Common::BufferManager::Free(plan_.context); }

void DatagramLoop::BeginReceive() {
    if (!plan_.socket->IsOpen()) return;
    Log::Info("BeginReceive");
    plan_.socket->WhenReadable([self = shared_from_this()] { self->OnCompleted(); });
}

void DatagramLoop::OnCompleted() {
    for (int turn = 0; turn < kDatagramsPerTurn; ++turn) {
        std::optional<ReceivedDatagram> received;
        if (!Guard([&] { received = plan_.socket->ReceiveDatagram(plan_.context.buffer); })) return plan_.whenFailed();
        if (!received) break;
        ProcessReceive(*received);
    }
    BeginReceive();
}

void DatagramLoop::ProcessReceive(const ReceivedDatagram& received) {
    Log::Info("ProcessReceive");
    plan_.context.bytesTransferred = received.size;
    plan_.context.remoteEndPoint = received.sender;
    Guard([this] { plan_.processReceive(plan_.context); });
}

}  // namespace Net::Udp::Common
