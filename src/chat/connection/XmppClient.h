#pragma once

#include "chat/connection/ChannelHandler.h"
#include "chat/connection/ChatTimer.h"
#include "chat/connection/XmppLink.h"
#include "chat/stanzas/Stanza.h"

namespace Qelt::Chat {

/// The connection of one user. Each `Connect` opens a new `XmppLink`; results and stanzas of earlier links are ignored.
/// After `Subscribe`, any thread may use the client. The client holds the lock of `LockConnection` while it calls
/// `received` or an `Outcome`.
class XmppClient final : public StanzaSender, public std::enable_shared_from_this<XmppClient> {
public:
    static constexpr std::chrono::seconds kConnectTimeOut{30};
    static constexpr std::chrono::milliseconds kDisconnectTimeOut{2000};

    using Outcome = std::function<void(const Status&)>;
    struct Observer {
        /// Called with each presence, message and IQ after the login.
        std::function<void(XmlElement)> received;
        /// See `XmppLink::Events::isFull`.
        std::function<bool()> isFull;
    };

    XmppClient(XmppAccount account, PipelineHook hook);

    const XmppAccount& Account() const { return account_; }
    void Subscribe(Observer observer) { observer_ = std::move(observer); }

    /// Closes the current link and opens a new one, which logs in, requests the contact list and sends `greeting`.
    /// `outcome` is called once, unless another `Connect` or `Disconnect` is called first.
    void Connect(std::optional<XmlElement> greeting, Outcome outcome);
    /// Begins to close the link. After that, the client ignores `Connect` and never calls `received` or an `Outcome`.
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
    int linkNumber_ = 0;
    bool isDisconnected_ = false;
    Outcome outcome_;
    ChatTimer connectLimit_;
};

}  // namespace Qelt::Chat
