#include "chat/connection/XmppClient.h"

#include <utility>

#include "base/Format.h"

namespace Qelt::Chat {

XmppClient::XmppClient(XmppAccount account, PipelineHook hook)
    : account_(std::move(account)), hook_(hook), connectLimit_(kConnectTimeOut, [this] {
          DropLink();
          FinishConnecting(Failure{"the server did not answer in time"});
      }) {}

void XmppClient::Connect(std::optional<XmlElement> greeting, Outcome outcome) {
    const auto lock = LockConnection();
    if (isDisconnected_) return;
    DropLink();
    outcome_ = std::move(outcome);
    try {
        connectLimit_.Start();
        link_ = XmppLink::Open(account_, std::move(greeting), EventsOfNewLink());
    } catch (const std::system_error& error) {
        FinishConnecting(Failure{error.what()});
    }
}

void XmppClient::Disconnect() {
    const auto lock = LockConnection();
    isDisconnected_ = true;
    if (const auto link = std::exchange(link_, nullptr)) link->Close(kDisconnectTimeOut);
    DropLink();
}

void XmppClient::Send(XmlElement stanza, XmppLink::SendReport report) {
    if (const auto link = Link()) {
        link->Send(std::move(stanza), std::move(report));
    } else if (report) {
        report(false);
    }
}

std::future<XmlElement> XmppClient::SendIq(XmlElement iq) {
    const auto link = Link();
    return link ? link->SendIq(std::move(iq)) : std::promise<XmlElement>().get_future();
}

XmppLink::Events XmppClient::EventsOfNewLink() {
    const auto ifCurrent = [weakSelf = weak_from_this(), number = linkNumber_](const auto& action) {
        const auto lock = LockConnection();
        if (const auto self = weakSelf.lock(); self && self->linkNumber_ == number) action(*self);
    };
    const Pipeline pipeline = hook_();
    const ChannelContext context{Format("{0}:{1}", account_.host, account_.port)};
    return {
        .connected = [=](const Status& status) { ifCurrent([&](XmppClient& self) { self.FinishConnecting(status); }); },
        .received =
            [=](XmlElement stanza) {
                ifCurrent([&](XmppClient& self) { self.observer_.received(std::move(stanza)); });
            },
        .isFull = observer_.isFull,
        .read =
            [=](std::string_view xml) {
                for (const auto& handler : pipeline) handler->ChannelRead(context, xml);
            },
        .written =
            [=](std::string_view xml) {
                for (const auto& handler : pipeline) handler->WriteAsync(context, xml);
            },
    };
}

void XmppClient::DropLink() {
    ++linkNumber_;
    connectLimit_.Stop();
    if (const auto link = std::exchange(link_, nullptr)) link->Abort();
}

void XmppClient::FinishConnecting(const Status& status) {
    connectLimit_.Stop();
    std::exchange(outcome_, nullptr)(status);
}

std::shared_ptr<XmppLink> XmppClient::Link() const {
    const auto lock = LockConnection();
    return link_;
}

}  // namespace Qelt::Chat
