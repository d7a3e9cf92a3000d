/*
 * Carries one connect from the choice of an address through the TCP connect and the key exchange
 * to a `TCPConnection`. The asynchronous path through `Dial` and the blocking path through
 * `Connect` meet in `OnConnected`, which sends the client's key and starts a reader for the
 * answer. `End` is the common exit: it sets the stop flag once, under the mutex that also guards
 * the socket and the connection. Steps that store one of these check the flag under the same
 * mutex, so a late result is dropped. Pending callbacks hold a shared reference that keeps the
 * object alive.
 */
#include "net/tcp/SocketArgs.h"

#include <stdexcept>
#include <thread>
#include <utility>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "net/tcp/AesKeyIV.h"
#include "net/tcp/AesKeyIVAes.h"
#include "net/tcp/IOCPConn.h"
#include "net/tcp/TCPConnection.h"
#include "net/transport/NetHelper.h"

namespace Net::Tcp::Client {

using namespace Net::Common;
using namespace Net::Tcp::Common;

namespace {

/// The time-out of `Connect`. The system's own time-out is normally shorter.
constexpr std::chrono::minutes kBlockingConnectLimit{5};

}  // namespace

// Members are initialized in the order of their declaration, so `plan_` is ready when
// `remoteEndPoint_` reads it. `at` throws if the address list is empty.
SocketArgs::SocketArgs(Plan plan)
    : plan_(std::move(plan)),
      semaphore_(std::make_shared<ConnectSemaphore>(0)),
      remoteEndPoint_(plan_.addresses.at(0), plan_.port) {}

void SocketArgs::BeginConnect() {
    const auto dial = [self = shared_from_this()] { self->Attempt([&] { self->Dial(); }); };
    if (plan_.addresses.size() == 1) return dial();
    // Probing several addresses can take minutes, too long for the caller and for a shared worker thread.
    std::thread(dial).detach();
}

void SocketArgs::Connect() try {
    const auto endPoint = ChooseEndPoint();
    if (!endPoint) return;
    SocketHandle handle(endPoint->address.family);
    if (!handle.Connect(*endPoint, kBlockingConnectLimit))
        throw std::runtime_error("Connecting: the server does not answer");
    Log::Info(Format("NetClient Connect {0}", "OK"));
    const auto socket = std::make_shared<AsyncSocket>(std::move(handle));
    if (TrySetSocket(socket)) OnConnected(socket);
} catch (...) {
    // Calls `End` and not `Fail`, because the caller gets the exception and the handler need not
    // be told as well.
    End();
    throw;
}

bool SocketArgs::IsConnected() const {
    const std::lock_guard lock(mutex_);
    return connection_ != nullptr;
}

IPEndPoint SocketArgs::RemoteEndPoint() const {
    const std::lock_guard lock(mutex_);
    return remoteEndPoint_;
}

/// Runs a step of the connect. If the step throws, notifies the handler of the failure, unless `Close` was called.
void SocketArgs::Attempt(const std::function<void()>& step) {
    const bool done = Guard([&] {
        try {
            step();
        } catch (const std::exception&) {
            if (!IsOver()) throw;
        }
    });
    if (!done) Fail();
}

/// Returns nothing if `Close` was called.
std::optional<IPEndPoint> SocketArgs::ChooseEndPoint() {
    const auto address = plan_.addresses.size() == 1
                             ? plan_.addresses.front()
                             : Helper::NetHelper::FirstReachable(plan_.addresses, plan_.port, over_.get_token());
    // Comes before the test for a missing address, because a probe that was stopped may find none,
    // and that is not a failure to report.
    if (IsOver()) return std::nullopt;
    if (!address) throw std::runtime_error(Format("Connecting: no address answers on port {0}", plan_.port));

    Log::Info(Format("NetClient Connect {0}:{1}", *address, plan_.port));
    const std::lock_guard lock(mutex_);
    return remoteEndPoint_ = IPEndPoint(*address, plan_.port);
}

bool SocketArgs::TrySetSocket(const SocketPtr& socket) {
    const std::lock_guard lock(mutex_);
    // Checking and storing under one lock leaves no gap for `End`: it either finds the socket in
    // `socket_` and closes it, or has set the flag before, and the caller drops the socket.
    if (IsOver()) return false;
    socket_ = socket;
    return true;
}

void SocketArgs::Dial() {
    const auto endPoint = ChooseEndPoint();
    if (!endPoint) return;
    const SocketPtr socket = AsyncSocket::Open(endPoint->address.family);
    if (!TrySetSocket(socket)) return;
    socket->BeginConnect(*endPoint, [self = shared_from_this(), socket] {
        self->Attempt([&] {
            socket->EndConnect();
            self->OnConnected(socket);
        });
    });
}

void SocketArgs::OnConnected(const SocketPtr& socket) {
    // Released once TCP is connected, so a waiting thread does not wait for the key exchange.
    // `IsConnected` is still false at this point.
    semaphore_->release();
    Bytes clientKey = AesKeyIV::GenKeyIV();
    AesKeyIV::SendAesKeyIVRsa(socket, plan_.rsaPub, clientKey);
    const auto self = shared_from_this();
    IOCPConn::Start(std::make_shared<AesKeyIVAes>(
        socket, [self, socket](ByteView key) { self->KIVHandleConnected(socket, key); }, [self] { self->Fail(); },
        std::move(clientKey)));
}

void SocketArgs::KIVHandleConnected(const SocketPtr& socket, ByteView key) {
    const auto handler = plan_.handler.lock();
    std::shared_ptr<IConnection> connection;
    {
        const std::lock_guard lock(mutex_);
        if (IsOver()) return;
        const auto whenClosed = [self = shared_from_this()](IConnection&) { self->End(); };
        connection = std::make_shared<TCPConnection>(socket, handler, plan_.pack, whenClosed, key, plan_.cccFlag);
        connection_ = connection;
    }
    // Runs after the lock is released, because it may close the connection, and `whenClosed` then
    // locks `mutex_` again in `End`. A `std::mutex` must not be locked twice by one thread.
    connection->Initialize();
}

void SocketArgs::Fail() {
    // Locked before `End`, which lets go of the connection that may be keeping the handler alive.
    // Just the call that ends the attempt reports, so a second failure or one after `Close` stays
    // silent.
    const auto handler = plan_.handler.lock();
    if (End()) ReportFailedConnect(handler);
}

bool SocketArgs::End() {
    std::unique_lock lock(mutex_);
    if (!over_.request_stop()) return false;
    // Taken out under the lock but closed after it, because closing the connection can call `End`
    // again through `whenClosed`. That inner call finds the stop already requested and returns
    // false.
    const auto connection = std::exchange(connection_, nullptr);
    const auto socket = std::exchange(socket_, nullptr);
    lock.unlock();

    if (connection) {
        semaphore_->release();
        connection->Close();
    }
    IOCPConn::Close(socket);
    return true;
}

}  // namespace Net::Tcp::Client
