#pragma once

#include <memory>
#include <mutex>
#include <stop_token>
#include <string>
#include <vector>

#include "net/socket/AsyncSocket.h"
#include "net/transport/IClient.h"
#include "net/transport/IConnection.h"

namespace Net::Tcp::Client {

/// One connect of a `TCPClient`, and the resulting connection. Each connect has its own object, so a late result of an
/// earlier connect has no effect.
class SocketArgs : public std::enable_shared_from_this<SocketArgs> {
public:
    struct Plan {
        std::vector<IPAddress> addresses;
        int port = 0;
        std::string rsaPub;
        std::weak_ptr<Net::Common::IHandlerMessage> handler;
        std::shared_ptr<Net::Common::IPack> pack;
        uint8_t cccFlag = 0;
    };

    /// Create it with `std::make_shared`. Throws if the plan has no address or an invalid port.
    explicit SocketArgs(Plan plan);

    /// Does not block. A failure is reported to the handler.
    void BeginConnect();

    /// Blocks until the server accepts the connection. Throws if that fails.
    void Connect();

    void Close() { End(); }

    bool IsOver() const { return over_.stop_requested(); }
    bool IsConnected() const;
    IPEndPoint RemoteEndPoint() const;
    const std::shared_ptr<Net::Common::ConnectSemaphore>& Semaphore() const { return semaphore_; }

private:
    void Attempt(const std::function<void()>& step);
    std::optional<IPEndPoint> ChooseEndPoint();
    bool TrySetSocket(const SocketPtr& socket);
    void Dial();
    void OnConnected(const SocketPtr& socket);
    void KIVHandleConnected(const SocketPtr& socket, ByteView key);
    void Fail();

    /// Closes the socket and the connection. Returns false if `End` was called before.
    bool End();

    const Plan plan_;
    const std::shared_ptr<Net::Common::ConnectSemaphore> semaphore_;
    mutable std::mutex mutex_;
    std::stop_source over_;
    IPEndPoint remoteEndPoint_;
    SocketPtr socket_;
    std::shared_ptr<Net::Common::IConnection> connection_;
};

}  // namespace Net::Tcp::Client
