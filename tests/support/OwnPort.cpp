#include "tests/support/OwnPort.h"

#include <sys/socket.h>

#include "net/socket/SystemCall.h"

OwnPort::OwnPort() {
    // Allows servers to listen on the port of this bound socket.
    const int on = 1;
    Net::CheckSystemCall(setsockopt(socket_.Descriptor(), SOL_SOCKET, SO_REUSEADDR, &on, sizeof on), "Sharing a port");
    socket_.Bind({Net::IPAddress::Loopback(), 0});
}
