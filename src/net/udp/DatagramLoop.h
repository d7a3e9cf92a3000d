#pragma once

#include <functional>
#include <system_error>

#include "net/socket/AsyncSocket.h"
#include "net/transport/ReceiveContext.h"

namespace Net::Udp::Common {

/// A receive buffer with a datagram, and the sender of the datagram.
struct DatagramContext : Net::Common::ReceiveContext {
    IPEndPoint remoteEndPoint;

    ByteView Datagram() const { return ByteView(buffer).first(bytesTransferred); }
};

/// The receive loop of the UDP client and server. Runs on the socket thread until the socket is closed or fails.
class DatagramLoop : public std::enable_shared_from_this<DatagramLoop> {
public:
    struct Plan {
        SocketPtr socket;
        /// The context for the first receive, with a buffer from the pool.
        DatagramContext context;
        /// Called for each datagram. May replace the context by another context. Exceptions are logged.
        std::function<void(DatagramContext&)> processReceive;
        /// Called after a failure was logged.
        std::function<void()> whenFailed;
    };

    enum class Operation { None, ReceiveFrom, SendTo };

    static void Start(Plan plan) { std::make_shared<DatagramLoop>(std::move(plan))->BeginReceive(); }

    explicit DatagramLoop(Plan plan) : plan_(std::move(plan)) {}
    ~DatagramLoop();

    /// Handles a completed socket operation. For `ReceiveFrom`, receives the waiting datagrams. For `SendTo`, logs
    /// `sendError` and calls `whenFailed` if the send has failed and the socket is still open. Throws for `None`.
    void OnCompleted(Operation lastOperation, std::error_code sendError = {});

private:
    void BeginReceive();
    void ReceiveWaiting();
    void ProcessSend(std::error_code error);
    void ProcessReceive(const ReceivedDatagram& received);

    Plan plan_;
};

}  // namespace Net::Udp::Common
