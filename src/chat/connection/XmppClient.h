#pragma once

#include "chat/connection/ChannelHandler.h"
#include "chat/connection/ChatTimer.h"
#include "chat/connection/XmppLink.h"
#include "chat/stanzas/Stanza.h"

namespace Qelt::Chat {

/// One user's way to the server, over one link after another. Only the latest link is heard. For any thread; its
/// callbacks run under the connection's lock.
class XmppClient final : public StanzaSender, public std::enable_shared_from_this<XmppClient> {
public:
    static constexpr std::chrono::seconds kConnectTimeOut{30};
    static constexpr std::chrono::milliseconds kDisconnectTimeOut{2000};

    using Outcome = std::function<void(const Status&)>;
    struct Observer {
        /// Gets every presence, message and IQ.
        std::function<void(XmlElement)> received;
        /// See `XmppLink::Events`.
        std::function<bool()> isFull;
    };

    XmppClient(XmppAccount account, PipelineHook hook);

    const XmppAccount& Account() const { return account_; }
    void Subscribe(Observer observer) { observer_ = std::move(observer); }

    /// Drops the link that there is. The new one logs in, fetches the roster and sends `greeting`, or fails.
    void Connect(std::optional<XmlElement> greeting, Outcome outcome);
    /// Begins to close the link, for good: the client reports nothing more and never connects again.
    void Disconnect();

    void Send(XmlElement stanza) override { Send(std::move(stanza), {}); }
    void Send(XmlElement stanza, XmppLink::SendReport report);
    std::future<XmlElement> SendIq(XmlElement iq) override;

private:
    XmppLink::Events EventsOfNewLink();
    void DropLink();
    void FinishConnecting(const Status& status);
    std::shared_ptr<XmppLink> Link() const;

    const XmppAccount account_;
    const PipelineHook hook_;
    Observer observer_;

    std::shared_ptr<XmppLink> link_;
    int linkNumber_ = 0;  ///< Events that carry another number are those of a dropped link.
    bool isDisconnected_ = false;
    Outcome outcome_;
    ChatTimer connectLimit_;
};

}  // namespace Qelt::Chat
