#pragma once

#include <string>

namespace Qelt::Chat {

struct XmppAccount {
    std::string BareAddress() const { return userName + '@' + domain; }

    std::string userName;
    std::string domain;  ///< The server's certificate must be valid for the domain, even if `host` is another name.
    std::string password;
    std::string host;  ///< If empty, the server is looked up in the DNS records of `domain`.
    int port = 0;
};

}  // namespace Qelt::Chat
