#pragma once

#include "base/Xml.h"
#include "tests/support/RawPeer.h"
#include "tests/support/web/TestCertificate.h"

/// An XMPP server that sends only what the test requests, including errors and forged stanzas. Uses the connection that
/// was accepted last. Each call blocks, and throws on a time-out.
class ScriptedChatServer {
public:
    int Port() const { return listener_.Port(); }

    void Accept();
    /// Answers the start of a stream.
    void Offer(std::string_view features);
    /// Accepts a connection and any password. Returns the id of the roster request that follows.
    std::string AcceptUpToRoster();
    /// Accepts a connection and any password, and answers the roster request that follows.
    void AcceptLogin();

    /// Completes the TLS handshake and ends the TLS session, but keeps the TCP connection open.
    void BeginAndEndTls(const TestCertificate& certificate);

    void Send(std::string_view xml) { peer_->Write(AsBytes(xml)); }
    /// Returns the client's next element. Throws if the client closes the connection first.
    XmlElement Receive();
    /// Returns everything that the client sends until it closes the stream or the connection.
    std::string ReceiveRest() { return ReceiveUpTo("</stream:stream>"); }

    void HangUp() { peer_.reset(); }

    static constexpr std::string_view kPlainLogin =
        "<mechanisms xmlns='urn:ietf:params:xml:ns:xmpp-sasl'><mechanism>PLAIN</mechanism></mechanisms>";

private:
    std::string ReceiveUpTo(std::string_view end);

    RawListener listener_;
    std::optional<RawPeer> peer_;
};
