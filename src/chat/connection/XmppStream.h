#pragma once

#include <chrono>
#include <deque>
#include <optional>

#include "chat/connection/StreamReader.h"
#include "chat/connection/TlsSession.h"
#include "chat/connection/XmppLogin.h"
#include "net/socket/SocketHandle.h"

namespace Qelt::Chat {

/// One connection to the server, with its socket, TLS, login and XML stream. No function blocks. The functions throw
/// when the connection fails or the server closes the connection.
class XmppStream {
public:
    class Listener {
    public:
        virtual ~Listener() = default;
        virtual void OnLoggedIn() = 0;
        /// Called with an empty text when bytes have arrived, then with the XML of each element that is now complete.
        virtual void OnRead(std::string_view xml) = 0;
        virtual void OnWritten(std::string_view xml) = 0;
        /// Called for each presence, message and IQ after the login.
        virtual void OnStanza(XmlElement stanza) = 0;
    };

    /// If an address does not answer within this time, the stream connects to the next address.
    static constexpr std::chrono::seconds kAddressTimeOut{10};

    /// Tries the addresses in order until one of them accepts the connection. There must be at least one address.
    XmppStream(const XmppAccount& account, std::deque<Net::IPEndPoint> addresses, Listener& listener);

    int Descriptor() const { return socket_->Descriptor(); }
    bool HasUnsent() const { return !unsent_.empty(); }
    /// Receives waiting bytes and sends as much as the socket accepts. Call `Work` when the socket is ready, after
    /// `Write`, and regularly for the time-outs.
    void Work(Net::Readiness ready);
    /// Queues the text, which `Work` then sends.
    void Write(std::string_view xml);

private:
    void ConnectToNextAddress();
    void FinishConnecting();
    void Open();
    void Receive();
    void ThrowIfEnded() const;
    bool ContinueLogin(const XmlElement& element);

    const std::string domain_;
    Listener& listener_;
    XmppLogin login_;
    bool isLoggedIn_ = false;

    std::deque<Net::IPEndPoint> addresses_;  ///< The addresses that were not tried yet.
    std::optional<Net::SocketHandle> socket_;
    bool isConnecting_ = false;
    std::chrono::nanoseconds connectStart_{};
    std::optional<TlsSession> tls_;
    StreamReader reader_;
    std::string unsent_;  ///< Already encrypted if TLS is in use.
};

}  // namespace Qelt::Chat
