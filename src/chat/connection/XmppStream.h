#pragma once

#include <memory>

#include "base/Xml.h"
#include "chat/connection/XmppAccount.h"

namespace Qelt::Chat {

/// One XML stream to the server, from the first packet through TLS and the login to its end: all that we use of
/// libstrophe. It belongs to one thread, which needs a stack of `kStackSize`, and calls its listener only there.
class XmppStream {
public:
    /// The library walks a stanza by recursion, and this is enough for the deepest one that we let it build.
    static constexpr size_t kStackSize = 64 << 20;

    class Listener {
    public:
        virtual ~Listener() = default;
        /// A socket that is about to connect. The stream will close it.
        virtual void OnSocket(int descriptor) = 0;
        virtual void OnLoggedIn() = 0;
        /// Once an element, also during the login.
        virtual void OnRead(std::string_view xml) = 0;
        virtual void OnWritten(std::string_view xml) = 0;
        /// Each presence, message and IQ after the login.
        virtual void OnStanza(XmlElement stanza) = 0;
    };

    /// Waits for the host's address, then begins to connect.
    XmppStream(const XmppAccount& account, Listener& listener);
    ~XmppStream();

    /// Whether the socket has yet to connect, which it tells by becoming writable.
    bool IsConnecting() const;
    /// Why it is over; nothing while it lasts.
    std::optional<std::string> EndReason() const;

    /// Writes and reads what it can. It waits only for a TLS handshake, which ends when the socket is shut down.
    /// Gives whether another call may find more to do though the socket has nothing new.
    bool Work(bool socketHasInput);
    void Write(std::string_view xml);
    /// Says goodbye; the stream ends when the server has done so too.
    void Close();

private:
    struct Library;
    std::unique_ptr<Library> library_;
};

}  // namespace Qelt::Chat
