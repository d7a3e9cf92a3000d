#pragma once

#include <chrono>
#include <deque>
#include <functional>
#include <future>
#include <map>
#include <mutex>

#include "chat/connection/XmppStream.h"

namespace Qelt::Chat {

/// One connection to the server, with its own thread. Logs in, requests the contact list (the roster), sends the first
/// stanza (the greeting), and then sends and receives stanzas. Any thread may call the functions. Only
/// `AwaitEndOfAll` blocks.
class XmppLink final : XmppStream::Listener {
public:
    /// Called on the link's thread.
    struct Events {
        /// Called once, when the login and the greeting are complete, or when the link closes earlier.
        std::function<void(const Status&)> connected;
        std::function<void(XmlElement)> received;
        /// While this returns true, the link reads nothing from the server, except during the login and while the link
        /// closes.
        std::function<bool()> isFull;
        /// Called with an empty text for each received block of bytes, then with each XML element that is now complete.
        /// Also called during the login.
        std::function<void(std::string_view)> read;
        std::function<void(std::string_view)> written;
    };
    /// Called with true when the stanza has been written to the socket, or with false if that failed.
    using SendReport = std::function<void(bool written)>;

    /// The link's thread keeps the link alive until the connection is closed. Throws `std::system_error` if the thread
    /// or its wake signal cannot be created.
    static std::shared_ptr<XmppLink> Open(XmppAccount account, std::optional<XmlElement> greeting, Events events);
    /// Waits until all links are closed, for at most `timeOut`.
    static void AwaitEndOfAll(std::chrono::milliseconds timeOut);

    XmppLink(XmppAccount account, std::optional<XmlElement> greeting, Events events);
    ~XmppLink() override;

    /// Queues the stanza while the link is connecting.
    void Send(XmlElement stanza, SendReport report = {});
    std::future<XmlElement> SendIq(XmlElement iq);

    /// Lets the link's thread write the waiting stanzas and end the stream. The connection closes when the server has
    /// ended the stream too, or after `timeOut`. If the link is still connecting, calls `Abort`.
    void Close(std::chrono::milliseconds timeOut);
    /// Closes the connection without writing the waiting stanzas.
    void Abort();

private:
    enum class Phase { LoggingIn, AwaitingRoster, Greeting, Open, Closing };
    struct Outgoing {
        std::string xml;
        SendReport report;
    };

    void Run();
    void Serve();
    bool MustEnd();
    bool MayRead();
    void WriteNext();
    Net::Readiness AwaitSocket();
    void BecomeOpen();
    void Wake() const;

    void OnLoggedIn() override;
    void OnRead(std::string_view xml) override { events_.read(xml); }
    void OnWritten(std::string_view xml) override { events_.written(xml); }
    void OnStanza(XmlElement stanza) override;

    const XmppAccount account_;
    const std::optional<XmlElement> greeting_;
    const Events events_;
    const std::string rosterRequestId_;
    const int wakeSignal_;

    // Used only by the link's thread.
    std::optional<XmppStream> stream_;
    Phase phase_ = Phase::LoggingIn;
    SendReport reportOfLastStanza_;

    std::mutex mutex_;
    std::deque<Outgoing> outbox_;
    size_t outboxBytes_ = 0;
    std::map<std::string, std::promise<XmlElement>> awaitedAnswers_;
    std::optional<std::chrono::steady_clock::time_point> closeBy_;
    bool wasOpen_ = false;
    bool isOver_ = false;
};

}  // namespace Qelt::Chat
