#pragma once

#include <string>

namespace Qelt::Chat {

/// Who logs in, and where.
struct XmppAccount {
    std::string BareAddress() const { return userName + '@' + domain; }

    std::string userName;
    std::string domain;  ///< The server's certificate must be for this, whatever the host is.
    std::string password;
    std::string host;  ///< If empty, the domain's SRV record says.
    int port = 0;
};

}  // namespace Qelt::Chat
