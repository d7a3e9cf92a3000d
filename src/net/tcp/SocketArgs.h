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

/// One attempt of a `TCPClient`, from choosing an address to the end of its connection. It knows nothing of the client
/// or of later attempts: once it is over, whatever completes late finds that and changes nothing.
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

    /// Only through `std::make_shared`. Throws for a plan without an address or with an impossible port.
    explicit SocketArgs(Plan plan);

    /// Returns at once; a failure reaches the handler.
    void BeginConnect();

    /// Waits until the server is reached, and throws when it is not.
    void Connect();

    void Close() { End(); }

    bool IsOver() const { return over_.stop_requested(); }
    bool IsConnected() const;
    IPEndPoint RemoteEndPoint() const;
    const std::shared_ptr<Net::Common::ConnectSemaphore>& Semaphore() const { return semaphore_; }

private:
    void Attempt(const std::function<void()>& step);
    std::optional<IPEndPoint> ChooseEndPoint();
    bool Adopt(const SocketPtr& socket);
    void Dial();
    void OnConnected(const SocketPtr& socket);
    void KIVHandleConnected(const SocketPtr& socket, ByteView key);
    void Fail();

    /// False when the attempt was over already.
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
