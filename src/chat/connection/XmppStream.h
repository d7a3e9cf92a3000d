#pragma once

#include <deque>
#include <optional>

#include "chat/connection/StreamReader.h"
#include "chat/connection/TlsSession.h"
#include "chat/connection/XmppLogin.h"
#include "net/socket/SocketHandle.h"

namespace Qelt::Chat {

/// One connection to the server, with its socket, TLS, login and XML stream. Only the constructor blocks, for the name
/// lookup. The functions throw the reason when the connection fails or the server closes it.
class XmppStream {
public:
    class Listener {
    public:
        virtual ~Listener() = default;
        virtual void OnLoggedIn() = 0;
        /// Called with an empty text when bytes have arrived, then once for each element that they complete.
        virtual void OnRead(std::string_view xml) = 0;
        virtual void OnWritten(std::string_view xml) = 0;
        /// Called for each presence, message and IQ after the login.
        virtual void OnStanza(XmlElement stanza) = 0;
    };

    XmppStream(const XmppAccount& account, Listener& listener);

    int Descriptor() const { return socket_->Descriptor(); }
    /// True while bytes wait for the socket to become writable.
    bool HasUnsent() const { return !unsent_.empty(); }
    /// Reads and writes as much as the socket allows. Call it when the socket is ready, or after `Write`.
    void Work(Net::Readiness ready);
    /// Queues the text for the next `Work`.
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
    std::optional<TlsSession> tls_;
    StreamReader reader_;
    std::string unsent_;  ///< Already encrypted if TLS is in use.
};

}  // namespace Qelt::Chat
