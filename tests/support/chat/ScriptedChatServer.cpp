/*
 * Plays the server's side of an XMPP connection step by step over a raw peer. `Accept` has to come
 * first, because sending and reading use the peer that it stores. `AcceptUpToRoster` chains the
 * steps of a login, and `ReceiveUpTo` does the reading for `Offer`, `Receive` and `ReceiveRest`.
 */
#include "tests/support/chat/ScriptedChatServer.h"

#include <openssl/ssl.h>

#include "base/Format.h"

void ScriptedChatServer::Accept() { peer_.emplace(listener_.Accept()); }

void ScriptedChatServer::Offer(std::string_view features) {
    // Skips whatever precedes the stream's opening tag. `Receive` does not fit here, because the
    // tag stays open and would not parse as an element.
    ReceiveUpTo("<stream:stream");
    ReceiveUpTo(">");
    Send(Format(
        "<stream:stream xmlns='jabber:client' xmlns:stream='http://etherx.jabber.org/streams' id='1' version='1.0'>"
        "<stream:features>{0}</stream:features>",
        features));
}

std::string ScriptedChatServer::AcceptUpToRoster() {
    Accept();
    Offer(kPlainLogin);
    Receive();
    Send("<success xmlns='urn:ietf:params:xml:ns:xmpp-sasl'/>");
    // After the SASL success the client opens a new stream, which needs a second offer.
    Offer("<bind xmlns='urn:ietf:params:xml:ns:xmpp-bind'/>");
    Send(
        Format("<iq type='result' id='{0}'><bind xmlns='urn:ietf:params:xml:ns:xmpp-bind'>"
               "<jid>one@chat.test/phone</jid></bind></iq>",
               Receive().Attribute("id").value()));
    const XmlElement request = Receive();
    if (request.children.at(0).Attribute("xmlns") != "jabber:iq:roster") throw std::runtime_error("No roster request");
    return request.Attribute("id").value();
}

void ScriptedChatServer::AcceptLogin() { Send(Format("<iq type='result' id='{0}'/>", AcceptUpToRoster())); }

void ScriptedChatServer::BeginAndEndTls(const TestCertificate& certificate) {
    const std::shared_ptr<SSL> tls(SSL_new(certificate.ServerContext()), SSL_free);
    BIO* const input = BIO_new(BIO_s_mem());
    BIO* const output = BIO_new(BIO_s_mem());
    // The SSL object now owns both BIOs. It never touches the socket, so the bytes have to be
    // carried over by hand.
    SSL_set_bio(tls.get(), input, output);
    const auto sendOutput = [&] {
        std::string bytes(BIO_pending(output), 0);
        BIO_read(output, bytes.data(), static_cast<int>(bytes.size()));
        Send(bytes);
    };
    while (SSL_accept(tls.get()) <= 0) {
        sendOutput();
        const Bytes next = peer_->Read(1);
        if (next.empty()) throw std::runtime_error("The client has closed the connection during the handshake");
        BIO_write(input, next.data(), 1);
    }
    // Only puts the closing alert into `output`, so it still has to be sent.
    SSL_shutdown(tls.get());
    sendOutput();
}

XmlElement ScriptedChatServer::Receive() {
    // A '>' may end just a start tag or a child, so the text grows until it parses: an iq around
    // an empty bind element takes three pieces.
    for (std::string xml;;) {
        const std::string piece = ReceiveUpTo(">");
        if (piece.empty()) throw std::runtime_error("The client has closed the connection after: " + xml);
        xml += piece;
        if (const Result<XmlElement> element = XmlElement::Parse(xml)) return *element;
    }
}

std::string ScriptedChatServer::ReceiveUpTo(std::string_view end) {
    std::string received;
    // Reading single bytes leaves whatever follows `end` for the next call. If the connection
    // closes first, the partial text is returned.
    while (!received.ends_with(end)) {
        const Bytes next = peer_->Read(1);
        if (next.empty()) break;
        received += AsText(next);
    }
    return received;
}
