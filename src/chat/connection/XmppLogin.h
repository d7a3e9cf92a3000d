#pragma once

#include <vector>

#include "base/Result.h"
#include "base/Xml.h"
#include "chat/connection/Scram.h"
#include "chat/connection/XmppAccount.h"

namespace Qelt::Chat {

/// The client's side of all that is said before a session: TLS, the authentication, the resource. Whatever the server
/// says ends in an answer or a failure. The library's own login follows null pointers where it misses an element, so
/// none of it is used.
class XmppLogin {
public:
    /// What the stream does after it has sent the answer.
    enum class Then { Listen, StartTls, OpenAgain, BeginSession };
    struct Answer {
        std::string xml;  ///< Empty when there is nothing to say.
        Then then = Then::Listen;
    };

    /// A server that offers no TLS gets the password only with `mayDoWithoutTls`.
    XmppLogin(XmppAccount account, bool mayDoWithoutTls)
        : account_(std::move(account)), mayDoWithoutTls_(mayDoWithoutTls) {}

    Result<Answer> Hear(const XmlElement& element);

private:
    /// What the server has to say next.
    enum class Awaited { Offer, TlsConsent, SecureOffer, Verdict, SessionOffer, Session };

    Result<Answer> LogIn(const XmlElement& offer);
    Result<Answer> TryNextMechanism();
    Result<Answer> GoOnWithLogin(const XmlElement& verdict);
    Answer Request(const char* name, const char* xmlns);

    const XmppAccount account_;
    const bool mayDoWithoutTls_;
    Awaited awaited_ = Awaited::Offer;
    std::vector<std::string> untriedMechanisms_;
    /// Empty while the password itself is sent.
    std::optional<Scram> scram_;
    std::string requestId_;
    bool mustAskForSession_ = false;
};

}  // namespace Qelt::Chat
