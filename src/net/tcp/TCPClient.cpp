#include "net/tcp/TCPClient.h"

#include <stdexcept>
#include <utility>

#include "base/Format.h"
#include "base/Log.h"
#include "core/BuildConfig.h"
#include "net/crypto/Rsa.h"
#include "net/tcp/SocketArgs.h"
#include "net/transport/CPack.h"

namespace Net::Tcp::Client {

using namespace Net::Common;

namespace {

const ConfigKey<std::string> kDefaultRsaPub("default_rsa_pub");

const std::string& CheckedPublicKey(const std::string& pub) {
    if (!pub.empty() && Crypto::Rsa::CheckIsPub(pub)) return pub;
    // What was given by mistake is most likely a private key, so the text itself stays out of the error.
    throw std::invalid_argument(Format("RsaPub error {0}", pub.empty() ? "(no key is set)" : "(not a public key)"));
}

}  // namespace

TCPClient::TCPClient(std::weak_ptr<IHandlerMessage> handler)
    : handler_(std::move(handler)), pack_(std::make_shared<CPack>()) {}

std::unique_ptr<TCPClient> TCPClient::Create(std::weak_ptr<IHandlerMessage> handler) {
    return std::unique_ptr<TCPClient>(new TCPClient(std::move(handler)));
}

std::string TCPClient::DefaultRsaPub() { return kDefaultRsaPub.Get(); }

bool TCPClient::Running() const { return socketArgs_ && !socketArgs_->IsOver(); }

IPEndPoint TCPClient::RemoteEndPoint() const { return socketArgs_ ? socketArgs_->RemoteEndPoint() : IPEndPoint(); }

bool TCPClient::Connected() const { return socketArgs_ && socketArgs_->IsConnected(); }

void TCPClient::SetPack(std::shared_ptr<IPack> pack) {
    if (Running()) return Log::Error("Please set before connect.");
    pack_ = std::move(pack);
}

TCPClient::Semaphore TCPClient::Connect(const std::string& address, int port, const std::string& pub, ConnectMode mode,
                                        uint8_t cccFlag) {
    std::vector<IPAddress> addresses = IPAddress::Resolve(address);
    if (addresses.empty()) throw std::invalid_argument("Unknown addr = " + address);
    return ConnectToAny(std::move(addresses), port, pub, mode, cccFlag);
}

TCPClient::Semaphore TCPClient::ConnectToAny(std::vector<IPAddress> addresses, int port, const std::string& pub,
                                             ConnectMode mode, uint8_t cccFlag) {
    Close();
    const auto attempt = std::make_shared<SocketArgs>(SocketArgs::Plan{
        .addresses = std::move(addresses),
        .port = port,
        .rsaPub = CheckedPublicKey(pub.empty() ? DefaultRsaPub() : pub),
        .handler = handler_,
        .pack = pack_,
        .cccFlag = cccFlag,
    });
    socketArgs_ = attempt;
    mode == ConnectMode::Async ? attempt->BeginConnect() : attempt->Connect();
    return attempt->Semaphore();
}

void TCPClient::Close() {
    // A copy, because the handler may connect again from inside this call.
    if (const auto attempt = socketArgs_) attempt->Close();
}

}  // namespace Net::Tcp::Client
