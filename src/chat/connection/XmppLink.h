#pragma once

#include <chrono>
#include <deque>
#include <functional>
#include <future>
#include <map>
#include <mutex>

#include "chat/connection/XmppStream.h"

namespace Qelt::Chat {

/// One connection with the thread that serves it: it logs in, fetches the roster, greets, and then carries stanzas
/// until it ends. Its operations are for any thread, and none waits.
class XmppLink final : XmppStream::Listener {
public:
    /// All are called on the link's thread.
    struct Events {
        /// Once: the greeting is written, or it never will be.
        std::function<void(const Status&)> connected;
        std::function<void(XmlElement)> received;
        /// While it says yes an open link rests, and what the server sends waits in the network.
        std::function<bool()> isFull;
        /// Gets the text of each element, during the login too, and an empty text for each piece that arrives.
        std::function<void(std::string_view)> read;
        std::function<void(std::string_view)> written;
    };
    /// Hears whether a stanza was written to the socket.
    using SendReport = std::function<void(bool written)>;

    /// The link keeps itself alive until it ends. Throws if it gets no thread.
    static std::shared_ptr<XmppLink> Open(XmppAccount account, std::optional<XmlElement> greeting, Events events);
    /// Waits, for a limited time, until no link is left.
    static void AwaitEndOfAll(std::chrono::milliseconds patience);

    XmppLink(XmppAccount account, std::optional<XmlElement> greeting, Events events);
    ~XmppLink() override;

    /// What is sent while the link connects waits for the outcome.
    void Send(XmlElement stanza, SendReport report = {});
    std::future<XmlElement> SendIq(XmlElement iq);

    /// Writes what waits, says goodbye, and ends after `timeOut` at the latest. One that still connects ends at once.
    void Close(std::chrono::milliseconds timeOut);
    /// Ends the link at once.
    void Abort();

private:
    enum class Phase { LoggingIn, AwaitingRoster, Greeting, Open, SaidGoodbye };
    struct Outgoing {
        std::string xml;
        SendReport report;
    };

    static void* ThreadMain(void* link);
    std::string Serve();
    bool MustEnd();
    bool MustRest();
    bool WriteNext(XmppStream& stream);
    bool AwaitSocket(bool alsoForRoom, std::chrono::milliseconds timeOut);
    void BecomeOpen();
    void Wake() const;

    void OnSocket(int descriptor) override;
    void OnLoggedIn() override;
    void OnRead(std::string_view xml) override;
    void OnWritten(std::string_view xml) override;
    void OnStanza(XmlElement stanza) override;

    const XmppAccount account_;
    const std::optional<XmlElement> greeting_;
    const Events events_;
    const std::string rosterRequestId_;
    const int wakeSignal_;

    // Only the link's thread touches these.
    Phase phase_ = Phase::LoggingIn;
    std::optional<std::string> loginStep_;  ///< The link's own stanza, which goes before the outbox opens.
    std::optional<Outgoing> beingWritten_;

    std::mutex mutex_;
    int socket_ = -1;  ///< Our own duplicate, which cannot come to mean another file while we shut it down.
    std::deque<Outgoing> outbox_;
    std::map<std::string, std::promise<XmlElement>> awaitedAnswers_;
    std::optional<std::chrono::steady_clock::time_point> closeBy_;
    bool wasOpen_ = false;
    bool isOver_ = false;
};

}  // namespace Qelt::Chat
