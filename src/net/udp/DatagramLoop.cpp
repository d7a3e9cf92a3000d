#include "net/udp/DatagramLoop.h"

#include <stdexcept>

#include "base/Guard.h"
#include "base/Log.h"
#include "net/transport/BufferManager.h"

namespace Net::Udp::Common {
namespace {

/// The maximum number of datagrams to read before the socket thread serves other sockets and timers.
constexpr int kDatagramsPerTurn = 64;

}  // namespace

DatagramLoop::~DatagramLoop() { Net::Common::BufferManager::Free(plan_.context); }

void DatagramLoop::BeginReceive() {
    if (!plan_.socket->IsOpen()) return;
    Log::Info("BeginReceive");
    plan_.socket->WhenReadable([self = shared_from_this()] { self->OnCompleted(Operation::ReceiveFrom); });
}

void DatagramLoop::OnCompleted(Operation lastOperation, std::error_code sendError) {
    if (lastOperation == Operation::ReceiveFrom) return ReceiveWaiting();
    if (lastOperation == Operation::SendTo) return ProcessSend(sendError);
    throw std::invalid_argument("The last operation completed on the socket was not a receive or send");
}

void DatagramLoop::ProcessSend(std::error_code error) {
    Log::Info("ProcessSend");
    if (!error || !plan_.socket->IsOpen()) return;
    Log::Error(error.message());
    plan_.whenFailed();
}

void DatagramLoop::ReceiveWaiting() {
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
