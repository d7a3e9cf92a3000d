#pragma once

#include <vector>

#include "base/Result.h"
#include "base/Xml.h"
#include "chat/connection/Scram.h"
#include "chat/connection/XmppAccount.h"

namespace Qelt::Chat {

/// The client's side of the login: the request for TLS, the authentication and the resource binding. Turns each element
/// from the server into an answer or a failure. `XmppStream` sends the answers.
class XmppLogin {
public:
    /// The stream's next step after it has sent the answer.
    enum class Then { Listen, StartTls, OpenAgain, BeginSession };
    struct Answer {
        std::string xml;  ///< Empty if there is nothing to send.
        Then then = Then::Listen;
    };

    /// If `mayDoWithoutTls` is true and the server does not offer TLS, the login continues without TLS. The password
    /// may then be sent unencrypted.
    XmppLogin(XmppAccount account, bool mayDoWithoutTls)
        : account_(std::move(account)), mayDoWithoutTls_(mayDoWithoutTls) {}

    Result<Answer> OnElement(const XmlElement& element);

private:
    enum class Awaited { Offer, TlsConsent, SecureOffer, Verdict, SessionOffer, Session };

    Result<Answer> Authenticate(const XmlElement& offer);
    Result<Answer> TryNextMechanism();
    Result<Answer> ContinueAuthentication(const XmlElement& verdict);
    Answer Request(const char* name, const char* xmlns);

    const XmppAccount account_;
    const bool mayDoWithoutTls_;
    Awaited awaited_ = Awaited::Offer;
    std::vector<std::string> untriedMechanisms_;
    /// Empty for the mechanism PLAIN, which sends the password itself.
    std::optional<Scram> scram_;
    std::string requestId_;
    bool needsSessionRequest_ = false;
};

}  // namespace Qelt::Chat
