/*
 * Links a framed connection to the receive loop: received bytes are split into frames whose bodies
 * go to `PushPack`, and `Send` leads the other way, to the socket. `Initialize` needs an owning
 * `shared_ptr`, so it can't be part of the constructor.
 */
#include "net/tcp/TCPConnection.h"

#include <utility>

#include "base/Guard.h"
#include "net/tcp/IOCPConn.h"
#include "net/tcp/SplitPack.h"

namespace Net::Tcp::Common {

using namespace Net::Common;

TCPConnection::TCPConnection(SocketPtr socket, std::shared_ptr<IHandlerMessage> handler, std::shared_ptr<IPack> pack,
                             CloseCallback whenClosed, ByteView kiv, uint8_t cccFlag)
    : FramedConnection(socket->RemoteEndPoint(), std::move(pack), std::move(whenClosed), cccFlag),
      socket_(std::move(socket)) {
    SetKey(kiv);
    SetHandler(std::move(handler));
}

void TCPConnection::Initialize() {
    const auto self = std::static_pointer_cast<TCPConnection>(shared_from_this());
    if (NotifyConnected() && !Guard([&] { IOCPConn::Start(self); })) Close();
}

void TCPConnection::Send(ByteView buffer) {
    if (!Guard([&] { SendAsFrame(buffer); })) Close();
}

bool TCPConnection::IOCPReceived(ReceiveContext& context) {
    SplitPack(context, [this](ByteView body) { PushPack(body); });
    // Handling a body may have closed the connection, and false then ends the receive loop.
    return Running();
}

}  // namespace Net::Tcp::Common
