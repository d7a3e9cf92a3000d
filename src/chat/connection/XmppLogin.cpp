/*
 * Runs the client's login as a state machine over the elements that arrive from the server.
 * OnElement compares each element with what awaited_ expects; one that does not fit gives an empty
 * answer and leaves the state as it is. The path leads from the first offer through TLS, if
 * offered, to authentication, then to an offer on a reopened stream, the resource binding and,
 * where required, a session request. The caller must act on Answer::then, because after StartTls
 * and OpenAgain the login waits for the offer of a new stream.
 */
#include "chat/connection/XmppLogin.h"

#include <algorithm>

#include "base/Base64.h"
#include "chat/connection/StreamReader.h"
#include "chat/stanzas/Stanza.h"

namespace Qelt::Chat {
namespace {

constexpr const char* kTlsNamespace = "urn:ietf:params:xml:ns:xmpp-tls";
constexpr const char* kSaslNamespace = "urn:ietf:params:xml:ns:xmpp-sasl";
constexpr const char* kBindNamespace = "urn:ietf:params:xml:ns:xmpp-bind";
constexpr const char* kSessionNamespace = "urn:ietf:params:xml:ns:xmpp-session";

/// The supported login mechanisms, in order of preference.
constexpr std::string_view kMechanisms[] = {"SCRAM-SHA-512", "SCRAM-SHA-256", "SCRAM-SHA-1", "PLAIN"};

// Walks the client's list rather than the server's, so the result has the client's order and no
// duplicates. An offer of PLAIN and SCRAM-SHA-1 gives SCRAM-SHA-1 first, then PLAIN. An offer
// without a mechanisms element gives an empty list.
std::vector<std::string> MechanismsOf(const XmlElement& offer) {
    std::vector<std::string> usable;
    const XmlElement* offered = Stanza::Find(&offer, "mechanisms", kSaslNamespace);
    for (const std::string_view mechanism : kMechanisms) {
        const auto isOffered = [&](const XmlElement& child) { return child.text == mechanism; };
        if (offered && std::ranges::any_of(offered->children, isOffered)) usable.emplace_back(mechanism);
    }
    return usable;
}

// The message must go out as Base64, since the one for PLAIN contains '\0', which XML text cannot
// hold.
XmlElement SaslElement(std::string name, std::string_view message) {
    return {
        .name = std::move(name), .attributes = {{"xmlns", kSaslNamespace}}, .text = Base64::Encode(AsBytes(message))};
}

// Text that is not valid Base64 becomes an empty message, which is left to the SCRAM checks to
// judge.
std::string SaslMessageOf(const XmlElement& element) {
    return std::string(AsText(Base64::Decode(element.text).value_or(Bytes())));
}

// XMPP names the reason by an element, not by text: a failure whose first child is not-authorized
// gives "not-authorized".
std::string ReasonIn(const XmlElement& error) {
    return error.children.empty() ? "no reason given" : error.children[0].name;
}

}  // namespace

Result<XmppLogin::Answer> XmppLogin::OnElement(const XmlElement& element) {
    const std::string xmlns = element.Attribute("xmlns").value_or("");
    const bool isOffer = element.name == "features" && xmlns == kStreamNamespace;
    // The id ties the answer to the latest request. An element without an id never matches.
    const bool isAnswer = Stanza::IsIqAnswer(element) && element.Attribute("id") == requestId_;
    // Comes before the switch because a stream error ends the login in every state.
    if (element.name == "error" && xmlns == kStreamNamespace) {
        return Failure{"the server ended the login: " + ReasonIn(element)};
    }

    switch (awaited_) {
        case Awaited::Offer:
            if (!isOffer) break;
            // TLS is used whenever it is offered, even if mayDoWithoutTls_ would allow the login
            // to go on without it.
            if (Stanza::Find(&element, "starttls", kTlsNamespace)) {
                awaited_ = Awaited::TlsConsent;
                return Answer{XmlElement{.name = "starttls", .attributes = {{"xmlns", kTlsNamespace}}}.ToString()};
            }
            if (!mayDoWithoutTls_) return Failure{"the server offers no TLS"};
            return Authenticate(element);
        case Awaited::TlsConsent:
            if (xmlns != kTlsNamespace) break;
            if (element.name != "proceed") return Failure{"the server refuses TLS"};
            // The mechanisms of the first offer are not used after this point. They arrived
            // unencrypted, so the login waits for the offer inside TLS.
            awaited_ = Awaited::SecureOffer;
            return Answer{.then = Then::StartTls};
        case Awaited::SecureOffer:
            if (!isOffer) break;
            return Authenticate(element);
        case Awaited::Verdict:
            if (xmlns != kSaslNamespace) break;
            return ContinueAuthentication(element);
        case Awaited::SessionOffer: {
            if (!isOffer) break;
            if (!Stanza::Find(&element, "bind", kBindNamespace)) return Failure{"the server offers no resource"};
            const XmlElement* session = Stanza::Find(&element, "session", kSessionNamespace);
            // A session element without an optional child makes the request necessary. With that
            // child, or without a session element, the login ends after the binding.
            needsSessionRequest_ = session && !session->Child("optional");
            awaited_ = Awaited::Session;
            return Request("bind", kBindNamespace);
        }
        case Awaited::Session:
            if (!isAnswer) break;
            if (Stanza::IsError(element)) return Failure{"the server refused a session"};
            // This state serves two answers. If the flag is set, the answer to the binding clears
            // it and sends the session request; the answer to that request then finds it false and
            // begins the session.
            if (std::exchange(needsSessionRequest_, false)) return Request("session", kSessionNamespace);
            return Answer{.then = Then::BeginSession};
    }
    return Answer{};
}

Result<XmppLogin::Answer> XmppLogin::Authenticate(const XmlElement& offer) {
    untriedMechanisms_ = MechanismsOf(offer);
    return TryNextMechanism();
}

// Takes the mechanism off the list before trying it, so a refused one is not tried again for the
// same offer.
Result<XmppLogin::Answer> XmppLogin::TryNextMechanism() {
    if (untriedMechanisms_.empty()) return Failure{"the server offers no supported login method"};
    const std::string mechanism = untriedMechanisms_.front();
    untriedMechanisms_.erase(untriedMechanisms_.begin());

    // An earlier SCRAM attempt must not remain, because ContinueAuthentication recognizes PLAIN by
    // an empty scram_.
    scram_.reset();
    if (mechanism != "PLAIN") scram_.emplace(mechanism, account_.userName, account_.password, Stanza::NewId());
    // The message for PLAIN is '\0', the user name, '\0' and the password. The user "ann" with the
    // password "pw" gives 1 + 3 + 1 + 2 = 7 bytes before Base64.
    XmlElement opening =
        SaslElement("auth", scram_ ? scram_->FirstMessage() : '\0' + account_.userName + '\0' + account_.password);
    opening.attributes.emplace_back("mechanism", mechanism);
    awaited_ = Awaited::Verdict;
    return Answer{opening.ToString()};
}

// Handles the server's reply to the latest SASL message. Whatever is neither a failure nor a
// success counts as a challenge.
Result<XmppLogin::Answer> XmppLogin::ContinueAuthentication(const XmlElement& verdict) {
    if (verdict.name == "failure") {
        // Only the reason for the last refusal is reported. Earlier refusals just lead to the next
        // mechanism.
        if (untriedMechanisms_.empty()) return Failure{"the server refused the login: " + ReasonIn(verdict)};
        return TryNextMechanism();
    }
    if (verdict.name == "success") {
        // With SCRAM, the success message must also prove that the server knows the password.
        // PLAIN has no such proof.
        if (scram_ && !scram_->IsServerAuthentic(SaslMessageOf(verdict)))
            return Failure{"the server does not know the password"};
        awaited_ = Awaited::SessionOffer;
        return Answer{.then = Then::OpenAgain};
    }
    // PLAIN sends everything in its first message, so a challenge to it is an error.
    const std::optional<std::string> answer = scram_ ? scram_->FinalMessage(SaslMessageOf(verdict)) : std::nullopt;
    if (!answer) return Failure{"the server's challenge is invalid"};
    return Answer{SaslElement("response", *answer).ToString()};
}

XmppLogin::Answer XmppLogin::Request(const char* name, const char* xmlns) {
    // Stored before the request goes out, so that OnElement can recognize the answer.
    requestId_ = Stanza::NewId();
    const XmlElement request{.name = name, .attributes = {{"xmlns", xmlns}}};
    return {Stanza::WireText(Stanza::Iq("set", requestId_, std::nullopt, request))};
}

}  // namespace Qelt::Chat
