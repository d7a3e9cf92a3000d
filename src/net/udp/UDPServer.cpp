#include "net/udp/UDPServer.h"

#include <utility>

#include "base/Log.h"

namespace Net::Udp::Server {
namespace {

void CloseSocket(AsyncSocket& socket) {
    Log::Info("CloseSocket");
    socket.Close();
}

}  // namespace

void UDPServer::Restart() { CloseSocket(*Socket()); }

void UDPServer::Serve() {
    const auto registry = std::static_pointer_cast<IUDPHandlerServer>(Handler());
    registry->Initialize(*this);
    const auto processReceive = [registry](Common::DatagramContext& context) {
        // An empty datagram is neither a reset nor a KCP datagram.
        if (context.Datagram().empty()) return;
        registry->OnReceive(std::exchange(context, registry->PopSocketAsyncEventArgs()));
    };
    // A client that closes its port does not cause an error here. The system reports closed ports only to sockets that
    // are connected to one address. This socket is not connected.
    Common::DatagramLoop::Start({.socket = Socket(),
                                 .context = registry->PopSocketAsyncEventArgs(),
                                 .processReceive = processReceive,
                                 .whenFailed = [socket = Socket()] { CloseSocket(*socket); }});
}

}  // namespace Net::Udp::Server
