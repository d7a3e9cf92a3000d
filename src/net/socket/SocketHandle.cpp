#include "net/socket/SocketHandle.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstring>
#include <utility>

#include "net/socket/SystemCall.h"

namespace Net {
namespace {

constexpr int kClosed = -1;
constexpr int kSocketFlags = SOCK_NONBLOCK | SOCK_CLOEXEC;

struct NativeEndPoint {
    union {
        sockaddr_in6 v6{};
        sockaddr_in v4;
        sockaddr any;
    };
    socklen_t size = sizeof v6;

    NativeEndPoint() = default;

    explicit NativeEndPoint(const IPEndPoint& endPoint) {
        const IPAddress& address = endPoint.address;
        if (address.family == AddressFamily::IPv4) {
            v4 = {.sin_family = AF_INET, .sin_port = htons(endPoint.port)};
            std::memcpy(&v4.sin_addr, address.bytes.data(), sizeof v4.sin_addr);
            size = sizeof v4;
        } else {
            v6 = {.sin6_family = AF_INET6, .sin6_port = htons(endPoint.port), .sin6_scope_id = address.scope};
            std::memcpy(&v6.sin6_addr, address.bytes.data(), sizeof v6.sin6_addr);
        }
    }
};

void SwitchOn(int descriptor, int level, int option) {
    const int on = 1;
    setsockopt(descriptor, level, option, &on, sizeof on);
}

int OpenDescriptor(AddressFamily family, SocketKind kind) {
    const int type = kind == SocketKind::Stream ? SOCK_STREAM : SOCK_DGRAM;
    return CheckSystemCall(socket(family == AddressFamily::IPv4 ? AF_INET : AF_INET6, type | kSocketFlags, 0),
                           "Opening a socket");
}

bool MustTryLater() { return errno == EAGAIN || errno == EINTR; }

}  // namespace

SocketHandle::SocketHandle(AddressFamily family, SocketKind kind) : SocketHandle(OpenDescriptor(family, kind)) {}

SocketHandle::SocketHandle(int descriptor) : descriptor_(descriptor) {
    // Sends small frames without delay. Has no effect on UDP sockets.
    SwitchOn(descriptor_, IPPROTO_TCP, TCP_NODELAY);
}

SocketHandle::SocketHandle(SocketHandle&& other) noexcept : descriptor_(std::exchange(other.descriptor_, kClosed)) {}

bool SocketHandle::IsConnected() const {
    NativeEndPoint peer;
    return IsOpen() && getpeername(descriptor_, &peer.any, &peer.size) == 0;
}

IPEndPoint SocketHandle::LocalEndPoint() const {
    NativeEndPoint own;
    CheckSystemCall(getsockname(descriptor_, &own.any, &own.size), "Reading a socket's address");
    return IPEndPoint(own.any);
}

IPEndPoint SocketHandle::RemoteEndPoint() const {
    NativeEndPoint peer;
    CheckSystemCall(getpeername(descriptor_, &peer.any, &peer.size), "Reading a peer's address");
    return IPEndPoint(peer.any);
}

void SocketHandle::Bind(const IPEndPoint& endPoint) {
    const NativeEndPoint own(endPoint);
    CheckSystemCall(bind(descriptor_, &own.any, own.size), "Binding a socket");
}

void SocketHandle::Listen(const IPEndPoint& endPoint, int backlog) {
    SwitchOn(descriptor_, SOL_SOCKET, SO_REUSEADDR);
    Bind(endPoint);
    CheckSystemCall(listen(descriptor_, backlog), "Listening");
}

std::optional<SocketHandle> SocketHandle::Accept() {
    const int accepted = accept4(descriptor_, nullptr, nullptr, kSocketFlags);
    if (accepted < 0 && (MustTryLater() || errno == ECONNABORTED)) return std::nullopt;
    return SocketHandle(CheckSystemCall(accepted, "Accepting a peer"));
}

void SocketHandle::BeginConnect(const IPEndPoint& endPoint) {
    const NativeEndPoint peer(endPoint);
    const int result = connect(descriptor_, &peer.any, peer.size);
    if (result < 0 && errno != EINPROGRESS) CheckSystemCall(result, "Connecting");
}

void SocketHandle::EndConnect() {
    int error = 0;
    socklen_t size = sizeof error;
    CheckSystemCall(getsockopt(descriptor_, SOL_SOCKET, SO_ERROR, &error, &size), "Connecting");
    if (error != 0) throw std::system_error(error, std::generic_category(), "Connecting");
}

bool SocketHandle::Connect(const IPEndPoint& endPoint, std::chrono::microseconds timeout) {
    BeginConnect(endPoint);
    if (!Poll({.write = true}, timeout)) return false;
    EndConnect();
    return true;
}

size_t SocketHandle::Send(ByteView bytes) {
    const ssize_t sent = send(descriptor_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    return sent < 0 && MustTryLater() ? 0 : CheckSystemCall(sent, "Sending");
}

std::optional<size_t> SocketHandle::Receive(std::span<uint8_t> into) {
    if (!IsOpen()) return 0;
    const ssize_t received = recv(descriptor_, into.data(), into.size(), 0);
    if (received >= 0) return received;
    if (MustTryLater()) return std::nullopt;
    return 0;
}

void SocketHandle::SendDatagram(ByteView datagram, const IPEndPoint& receiver) {
    const NativeEndPoint peer(receiver);
    const auto send = [&] { return sendto(descriptor_, datagram.data(), datagram.size(), 0, &peer.any, peer.size); };
    // ECONNREFUSED means that the peer has refused an earlier datagram. The new datagram was not sent, so send it
    // again.
    if (send() < 0 && errno == ECONNREFUSED) send();
}

std::optional<ReceivedDatagram> SocketHandle::ReceiveDatagram(std::span<uint8_t> into) {
    if (!IsOpen()) return std::nullopt;
    NativeEndPoint peer;
    const ssize_t size = recvfrom(descriptor_, into.data(), into.size(), 0, &peer.any, &peer.size);
    if (size < 0 && MustTryLater()) return std::nullopt;
    return ReceivedDatagram{static_cast<size_t>(CheckSystemCall(size, "Receiving")), IPEndPoint(peer.any)};
}

size_t SocketHandle::Available() const {
    int count = 0;
    return ioctl(descriptor_, FIONREAD, &count) == 0 ? count : 0;
}

bool SocketHandle::Poll(Readiness wanted, std::chrono::microseconds timeout) const {
    pollfd entry{descriptor_, static_cast<short>((wanted.read ? POLLIN : 0) | (wanted.write ? POLLOUT : 0))};
    const auto seconds = std::chrono::floor<std::chrono::seconds>(timeout);
    const timespec limit{seconds.count(), std::chrono::nanoseconds(timeout - seconds).count()};
    return TEMP_FAILURE_RETRY(ppoll(&entry, 1, &limit, nullptr)) > 0;
}

void SocketHandle::Shutdown() { shutdown(descriptor_, SHUT_RDWR); }

void SocketHandle::Close() {
    if (!IsOpen()) return;
    Shutdown();
    close(std::exchange(descriptor_, kClosed));
}

}  // namespace Net
