#pragma once

#include <functional>
#include <system_error>

#include "net/socket/AsyncSocket.h"
#include "net/transport/ReceiveContext.h"

namespace Net::Udp::Common {

/// A buffer, and after a receive the datagram in it.
struct DatagramContext : Net::Common::ReceiveContext {
    IPEndPoint remoteEndPoint;

    ByteView Datagram() const { return ByteView(buffer).first(bytesTransferred); }
};

/// The receive loop under client and server, on the socket thread. It lives until its socket closes or fails.
class DatagramLoop : public std::enable_shared_from_this<DatagramLoop> {
public:
    struct Plan {
        SocketPtr socket;
        /// For the first receive, with a buffer of the pool.
        DatagramContext context;
        /// Gets each datagram, and may put another context in its place. What it throws is logged.
        std::function<void(DatagramContext&)> processReceive;
        /// Called after a failure, which has been logged.
        std::function<void()> whenFailed;
    };

    enum class Operation { None, ReceiveFrom, SendTo };

    static void Start(Plan plan) { std::make_shared<DatagramLoop>(std::move(plan))->BeginReceive(); }

    explicit DatagramLoop(Plan plan) : plan_(std::move(plan)) {}
    ~DatagramLoop();

    /// Only receives come here by themselves, since a datagram is sent on the spot. Throws for no operation.
    void OnCompleted(Operation lastOperation, std::error_code sendError = {});

private:
    void BeginReceive();
    void ReceiveWaiting();
    void ProcessSend(std::error_code error);
    void ProcessReceive(const ReceivedDatagram& received);

    Plan plan_;
};

}  // namespace Net::Udp::Common
