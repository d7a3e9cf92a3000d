#include "tests/support/OwnPort.h"

#include <sys/socket.h>

#include "net/socket/SystemCall.h"

OwnPort::OwnPort() {
    // Without it no server could listen beside this bound socket.
    const int on = 1;
    Net::CheckSystemCall(setsockopt(socket_.Descriptor(), SOL_SOCKET, SO_REUSEADDR, &on, sizeof on), "Sharing a port");
    socket_.Bind({Net::IPAddress::Loopback(), 0});
}
