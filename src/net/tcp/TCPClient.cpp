/*
 * Holds the `SocketArgs` of the latest connect and answers the state queries from it, or with
 * false and an empty end point if there is none. The `Connect` overloads lead to `ConnectToAny`,
 * which ends the previous attempt, builds a new one and starts it in the chosen mode.
 */
#include "net/tcp/TCPClient.h"

#include <stdexcept>
#include <utility>

#include "net/tcp/SocketArgs.h"

namespace Net::Tcp::Client {

bool TCPClient::Running() const { return socketArgs_ && !socketArgs_->IsOver(); }

IPEndPoint TCPClient::RemoteEndPoint() const { return socketArgs_ ? socketArgs_->RemoteEndPoint() : IPEndPoint(); }

bool TCPClient::Connected() const { return socketArgs_ && socketArgs_->IsConnected(); }

TCPClient::Semaphore TCPClient::Connect(const std::string& address, int port, const std::string& pub, ConnectMode mode,
                                        uint8_t cccFlag) {
    std::vector<IPAddress> addresses = IPAddress::Resolve(address);
    if (addresses.empty()) throw std::invalid_argument("Unknown addr = " + address);
    return ConnectToAny(std::move(addresses), port, pub, mode, cccFlag);
}

TCPClient::Semaphore TCPClient::ConnectToAny(std::vector<IPAddress> addresses, int port, const std::string& pub,
                                             ConnectMode mode, uint8_t cccFlag) {
    // Comes before the new plan is checked, so the old connection is closed even if the key or the
    // port is then refused.
    Close();
    const auto attempt = std::make_shared<SocketArgs>(SocketArgs::Plan{
        .addresses = std::move(addresses),
        .port = port,
        .rsaPub = Net::Common::CheckedPublicKey(pub),
        .handler = Handler(),
        .pack = Pack(),
        .cccFlag = cccFlag,
    });
    // Stored before the connect starts, so that `Close` can reach an attempt that is still
    // running. If the blocking connect throws, the ended attempt stays here and `Running` returns
    // false.
    socketArgs_ = attempt;
    if (mode == ConnectMode::Async)
        attempt->BeginConnect();
    else
        attempt->Connect();
    return attempt->Semaphore();
}

void TCPClient::Close() {
    // Keep the object alive, because the handler may connect again during the call and replace `socketArgs_`.
    if (const auto attempt = socketArgs_) attempt->Close();
}

}  // namespace Net::Tcp::Client
