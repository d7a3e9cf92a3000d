/*
 * Connects a socket to the first address that accepts, then carries the XML stream over it. Work
 * drives the connection attempts, the receiving and the sending, while Write only appends to
 * unsent_. Received bytes pass through tls_, if present, and reader_; the resulting elements go to
 * login_ until the login is complete and to the listener afterwards. Each new stream starts with
 * Open, which resets the reader and queues a new header.
 */
#include "chat/connection/XmppStream.h"

#include <array>
#include <system_error>

#include "core/BuildConfig.h"
#include "engine/loop/Time.h"

namespace Qelt::Chat {
namespace {

// Decides whether the login may go on without TLS. It does not switch the mechanism PLAIN, which
// can also be used inside TLS.
const ConfigKey<bool> kAllowPlain("chat_allow_plain");

bool IsStanza(const XmlElement& element) {
    return element.name == "presence" || element.name == "message" || element.name == "iq";
}

}  // namespace

XmppStream::XmppStream(const XmppAccount& account, std::deque<Net::IPEndPoint> addresses, Listener& listener)
    : domain_(account.domain),
      listener_(listener),
      login_(account, kAllowPlain.Get()),
      addresses_(std::move(addresses)) {
    ConnectToNextAddress();
    // The connection is usually not complete yet. The header waits in unsent_ until Work can send
    // it.
    Open();
}

void XmppStream::Work(Net::Readiness ready) {
    // The time-out applies only while another address is left. The last attempt goes on until the
    // socket reports its result.
    if (isConnecting_ && ready.write) {
        FinishConnecting();
    } else if (isConnecting_ && !addresses_.empty() &&
               Time::CurrentClock().Elapsed() - connectStart_ >= kAddressTimeOut) {
        ConnectToNextAddress();
    }
    // Tested again because FinishConnecting may have failed and begun an attempt with the next
    // address.
    if (isConnecting_) return;
    if (ready.read) Receive();
    // Removes only what the socket accepted: if it takes 400 of 1000 bytes, the last 600 stay for
    // the next call. Coming after Receive, this also sends the answers queued there.
    if (!unsent_.empty()) unsent_.erase(0, socket_->Send(AsBytes(unsent_)));
}

void XmppStream::Write(std::string_view xml) {
    listener_.OnWritten(xml);
    if (tls_) {
        tls_->Encrypt(xml);
        unsent_ += tls_->TakeOutput();
    } else {
        unsent_ += xml;
    }
}

// Calls itself when an attempt fails at once. Each call removes one address, so the recursion
// ends. The list must not be empty on entry.
void XmppStream::ConnectToNextAddress() {
    const Net::IPEndPoint address = addresses_.front();
    addresses_.pop_front();
    connectStart_ = Time::CurrentClock().Elapsed();
    isConnecting_ = true;
    try {
        // Replaces the socket of the previous attempt, so Descriptor() may change.
        socket_.emplace(address.address.family);
        socket_->BeginConnect(address);
    } catch (const std::system_error&) {
        if (addresses_.empty()) throw;
        ConnectToNextAddress();
    }
}

void XmppStream::FinishConnecting() {
    try {
        socket_->EndConnect();
        isConnecting_ = false;
    } catch (const std::system_error&) {
        if (addresses_.empty()) throw;
        ConnectToNextAddress();
    }
}

void XmppStream::Open() {
    // Must come before the reset, which would forget that the old stream has ended.
    ThrowIfEnded();
    reader_ = {};
    std::string tag = XmlElement{.name = "stream:stream",
                                 .attributes = {{"to", domain_},
                                                {"version", "1.0"},
                                                {"xmlns", "jabber:client"},
                                                {"xmlns:stream", kStreamNamespace}}}
                          .ToString();
    // The stream element stays open for the whole connection, so the self-closing end of the tag
    // becomes a plain ">".
    tag.replace(tag.rfind("/>"), 2, ">");
    Write("<?xml version='1.0'?>" + tag);
}

void XmppStream::Receive() {
    std::array<uint8_t, 16384> buffer;
    const std::optional<size_t> size = socket_->Receive(buffer);
    if (!size) return;
    if (*size == 0) throw std::runtime_error("the server closed the connection");
    listener_.OnRead({});

    const ByteView received = ByteView(buffer).first(*size);
    const std::string text = tls_ ? tls_->Decrypt(received) : std::string(AsText(received));
    // Decrypting can produce output of its own, such as handshake messages, even when it yields no
    // text.
    if (tls_) unsent_ += tls_->TakeOutput();
    for (StreamElement& item : reader_.Read(text)) {
        listener_.OnRead(item.text);
        // Tested for each element, because the login may complete in the middle of the received
        // text.
        if (isLoggedIn_) {
            if (IsStanza(item.element)) listener_.OnStanza(std::move(item.element));
        } else if (!ContinueLogin(item.element)) {
            return;
        }
    }
    // Checked after the loop, so that elements received before the end are still handled.
    ThrowIfEnded();
}

void XmppStream::ThrowIfEnded() const {
    if (reader_.HasEnded() || (tls_ && tls_->HasEnded())) throw std::runtime_error("the server ended the stream");
}

/// Returns false if a new stream begins after this element. The caller must then discard the rest of the received text.
/// If TLS starts now, the rest was not encrypted, and an attacker may have added it.
bool XmppStream::ContinueLogin(const XmlElement& element) {
    const Result<XmppLogin::Answer> answer = login_.OnElement(element);
    if (!answer->xml.empty()) Write(answer->xml);
    switch (answer->then) {
        case XmppLogin::Then::Listen: return true;
        // tls_ must exist before Open, so that the new header is already encrypted.
        case XmppLogin::Then::StartTls: tls_.emplace(domain_); [[fallthrough]];
        case XmppLogin::Then::OpenAgain: Open(); return false;
        case XmppLogin::Then::BeginSession:
            isLoggedIn_ = true;
            listener_.OnLoggedIn();
            return true;
    }
    return true;
}

}  // namespace Qelt::Chat
