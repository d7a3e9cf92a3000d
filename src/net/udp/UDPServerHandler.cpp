#include "net/udp/UDPServerHandler.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "base/Log.h"
#include "net/transport/BufferManager.h"
#include "net/udp/UDPServer.h"

namespace Net::Udp::Server {

using Common::DatagramContext;
using Common::UDPConnection;
using Net::Common::IHandlerMessage;

namespace {

constexpr size_t kMaxExchanges = 256;

}  // namespace

void UDPServerHandler::Initialize(const UDPServer& server) {
    socket_ = server.Socket();
    pack_ = server.Pack();
    rsaKey_ = server.RsaKey();
    cccFlag_ = server.CCCFlag();
    SocketThread::Post([self = shared_from_this()] { self->Tick(); });
}

DatagramContext UDPServerHandler::PopSocketAsyncEventArgs() {
    DatagramContext context;
    Net::Common::BufferManager::Alloc(context);
    return context;
}

void UDPServerHandler::PushSocketAsyncEventArgs(DatagramContext context) { Net::Common::BufferManager::Free(context); }

void UDPServerHandler::OnReceive(DatagramContext context) {
    OnReceived(context.Datagram(), context.remoteEndPoint);
    Log::Info(context.remoteEndPoint.ToString());
    PushSocketAsyncEventArgs(std::move(context));
}

void UDPServerHandler::OnReceived(ByteView datagram, const IPEndPoint& sender) {
    Session session = Find(UDPConnection::KeyOf(sender));
    if (std::ranges::equal(datagram, Common::kResetDatagram)) {
        if (session) session->Close();
        return;
    }
    if (!session) session = AddSession(sender);
    if (session) session->Receive(datagram);
}

UDPServerHandler::Session UDPServerHandler::Find(const std::string& key) const {
    const std::lock_guard lock(mutex_);
    const auto found = sessions_.find(key);
    return found == sessions_.end() ? nullptr : found->second;
}

UDPServerHandler::Session UDPServerHandler::AddSession(const IPEndPoint& sender) {
    // Capturing `this` is safe, because the callback runs only inside `Tick`, which keeps this object alive.
    const auto session = std::make_shared<UDPConnection>(
        socket_, sender, pack_, Remover(), rsaKey_, [this](const Session& keyed) { return HandlerFor(keyed); },
        UDPConnection::Side::Server, cccFlag_);
    session->Initialize();

    std::unique_lock lock(mutex_);
    if (closed_) return nullptr;
    sessions_.emplace(session->Key(), session);
    unkeyedSessions_.push_back(session);
    const Session oldest = unkeyedSessions_.size() > kMaxUnkeyedSessions ? unkeyedSessions_.front() : nullptr;
    lock.unlock();
    if (oldest) oldest->Close();
    return session;
}

std::shared_ptr<IHandlerMessage> UDPServerHandler::HandlerFor(const Session& session) {
    {
        const std::lock_guard lock(mutex_);
        std::erase(unkeyedSessions_, session);
    }
    RecordExchange(*session);
    return HandleAcceptConnected([&](const auto& /*handler*/, const auto& /*whenClosed*/) { return session; });
}

/// The server may answer two copies of the same key message with different keys, because a late reset can arrive
/// between the copies. The client may use the key of the first answer. Therefore the second answer needs an
/// acknowledgement.
void UDPServerHandler::RecordExchange(UDPConnection& session) {
    if (std::ranges::count(exchanges_, session.Fingerprint()) > 0) return session.RequireAcknowledgement();
    exchanges_.push_back(session.Fingerprint());
    if (exchanges_.size() > kMaxExchanges) exchanges_.pop_front();
}

std::shared_ptr<IHandlerMessage> UDPServerHandler::HandleAcceptConnected(const Net::Common::NewConnFunc& newConnFunc) {
    std::shared_ptr<IHandlerMessage> chosen;
    const Connection connection = Choose([&](auto handler) { return newConnFunc(chosen = handler, Remover()); });
    return connection ? chosen : nullptr;
}

void UDPServerHandler::Close() {
    std::unique_lock lock(mutex_);
    closed_ = true;
    const auto sessions = std::exchange(sessions_, {});
    unkeyedSessions_.clear();
    lock.unlock();
    for (const auto& [key, session] : sessions) session->Close();
}

void UDPServerHandler::Add(const Connection&) { throw std::logic_error("The method or operation is not implemented."); }

void UDPServerHandler::Remove(Net::Common::IConnection& connection) {
    const std::lock_guard lock(mutex_);
    const auto found = sessions_.find(UDPConnection::KeyOf(connection.EndPoint()));
    if (found == sessions_.end() || found->second.get() != &connection) return;
    std::erase(unkeyedSessions_, found->second);
    sessions_.erase(found);
}

void UDPServerHandler::Tick() {
    UpdateAll();
    const std::lock_guard lock(mutex_);
    if (!closed_) SocketThread::Post([self = shared_from_this()] { self->Tick(); }, Common::kTickInterval);
}

void UDPServerHandler::UpdateAll() {
    // Keep a copy, because connections remove themselves from the table when they close.
    std::vector<Session> sessions;
    std::unique_lock lock(mutex_);
    sessions.reserve(sessions_.size());
    for (const auto& [key, session] : sessions_) sessions.push_back(session);
    lock.unlock();
    for (const Session& session : sessions) session->Update();
}

size_t UDPServerHandler::Count() const {
    const std::lock_guard lock(mutex_);
    return sessions_.size();
}

}  // namespace Net::Udp::Server
