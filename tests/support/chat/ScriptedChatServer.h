#pragma once

#include "base/Xml.h"
#include "tests/support/RawPeer.h"

/// An XMPP server without TLS whose every word is the test's: for silence, errors and forgeries. It talks to the
/// connection that it accepted last. Every call waits, and throws when patience runs out.
class ScriptedChatServer {
public:
    int Port() const { return listener_.Port(); }

    void Accept();
    /// Answers the opening of a stream.
    void Offer(std::string_view features);
    /// Accepts a connection and any password, and gives the id of the roster request that follows.
    std::string AcceptUpToRoster();
    /// Accepts a connection and any password, and answers the roster request that follows.
    void AcceptLogin();

    void Say(std::string_view xml) { peer_->Write(AsBytes(xml)); }
    /// The client's next element. Throws if the connection ends first.
    XmlElement Hear();
    /// All that the client still says before it ends its stream or the connection.
    std::string HearTheRest() { return HearUpTo("</stream:stream>"); }

    void HangUp() { peer_.reset(); }

    static constexpr std::string_view kPlainLogin =
        "<mechanisms xmlns='urn:ietf:params:xml:ns:xmpp-sasl'><mechanism>PLAIN</mechanism></mechanisms>";

private:
    std::string HearUpTo(std::string_view end);

    RawListener listener_;
    std::optional<RawPeer> peer_;
};
