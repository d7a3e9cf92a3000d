#include "chat/connection/XmppLink.h"

#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include <condition_variable>
#include <thread>
#include <utility>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "chat/connection/ServerAddresses.h"
#include "chat/stanzas/Stanza.h"
#include "chat/utils/Logger.h"

namespace Qelt::Chat {
namespace {

/// The interval at which a link checks whether a full inbox has room again.
constexpr std::chrono::milliseconds kFullInboxTick{10};
/// The interval at which an idle link checks its time-outs.
constexpr std::chrono::milliseconds kIdleTick{500};

/// `Send` fails while this much text is waiting, because the server has probably stopped reading.
constexpr size_t kMaxOutboxBytes = 64 << 20;

struct RunningLinks {
    void Change(int difference) {
        const std::lock_guard lock(mutex);
        count += difference;
        changed.notify_all();
    }

    std::mutex mutex;
    std::condition_variable changed;
    int count = 0;
};
Immortal<RunningLinks> gRunningLinks;

}  // namespace

std::shared_ptr<XmppLink> XmppLink::Open(XmppAccount account, std::optional<XmlElement> greeting, Events events) {
    const auto link = std::make_shared<XmppLink>(std::move(account), std::move(greeting), std::move(events));
    std::thread([link] { link->Run(); }).detach();
    return link;
}

void XmppLink::AwaitEndOfAll(std::chrono::milliseconds timeOut) {
    RunningLinks& links = *gRunningLinks;
    std::unique_lock lock(links.mutex);
    links.changed.wait_for(lock, timeOut, [&] { return links.count == 0; });
}

XmppLink::XmppLink(XmppAccount account, std::optional<XmlElement> greeting, Events events)
    : account_(std::move(account)),
      greeting_(std::move(greeting)),
      events_(std::move(events)),
      rosterRequestId_(Stanza::NewId()),
      wakeSignal_(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)) {
    if (wakeSignal_ < 0) throw std::system_error(errno, std::generic_category(), "no wake signal for the link");
}

XmppLink::~XmppLink() { close(wakeSignal_); }

void XmppLink::Send(XmlElement stanza, SendReport report) {
    std::string xml = Stanza::WireText(std::move(stanza));
    std::unique_lock lock(mutex_);
    if (!isOver_ && !closeBy_ && outboxBytes_ < kMaxOutboxBytes) {
        outboxBytes_ += xml.size();
        outbox_.push_back({std::move(xml), std::move(report)});
        lock.unlock();
        Wake();
    } else if (report) {
        lock.unlock();
        report(false);
    }
}

std::future<XmlElement> XmppLink::SendIq(XmlElement iq) {
    std::promise<XmlElement> promise;
    std::future<XmlElement> answer = promise.get_future();
    if (const std::lock_guard lock(mutex_); !isOver_) {
        awaitedAnswers_.emplace(iq.Attribute("id").value_or(""), std::move(promise));
    }
    Send(std::move(iq));
    return answer;
}

void XmppLink::Close(std::chrono::milliseconds timeOut) {
    std::unique_lock lock(mutex_);
    closeBy_ = std::chrono::steady_clock::now() + timeOut;
    const bool wasOpen = wasOpen_;
    lock.unlock();
    if (wasOpen)
        Wake();
    else
        Abort();
}

void XmppLink::Abort() {
    std::unique_lock lock(mutex_);
    isOver_ = true;
    awaitedAnswers_.clear();
    const std::deque<Outgoing> unsent = std::exchange(outbox_, {});
    lock.unlock();
    Wake();
    for (const Outgoing& stanza : unsent) {
        if (stanza.report) stanza.report(false);
    }
}

/// The main function of the link's thread.
void XmppLink::Run() {
    gRunningLinks->Change(+1);
    Guard([&] {
        std::string reason = "the link was closed";
        try {
            Serve();
        } catch (const std::exception& error) {
            reason = error.what();
        }
        stream_.reset();
        if (reportOfLastStanza_) reportOfLastStanza_(false);
        Abort();
        if (phase_ < Phase::Open) {
            events_.connected(Failure{reason});
        } else {
            Logger::Log("The connection to the chat server has ended: " + reason);
        }
    });
    gRunningLinks->Change(-1);
}

void XmppLink::Serve() {
    stream_.emplace(account_, ServerAddresses(account_), static_cast<XmppStream::Listener&>(*this));
    while (!MustEnd()) {
        if (!stream_->HasUnsent()) WriteNext();
        stream_->Work(AwaitSocket());
    }
}

bool XmppLink::MustEnd() {
    const std::lock_guard lock(mutex_);
    return isOver_ || (closeBy_ && std::chrono::steady_clock::now() > *closeBy_);
}

/// Returns false while the inbox is full, except for a link that is closing or logging in. A closing link must receive
/// the server's closing tag, and during the login nothing is added to the inbox.
bool XmppLink::MayRead() {
    if (const std::lock_guard lock(mutex_); phase_ == Phase::LoggingIn || closeBy_) return true;
    return !events_.isFull();
}

/// Reports the last stanza as written, then writes the next stanza. The other stanzas stay in the outbox, so that
/// `Abort` can report them as not written.
void XmppLink::WriteNext() {
    if (const SendReport report = std::exchange(reportOfLastStanza_, nullptr)) report(true);
    if (phase_ == Phase::Greeting) BecomeOpen();
    if (phase_ != Phase::Open) return;

    std::unique_lock lock(mutex_);
    if (!outbox_.empty()) {
        Outgoing next = std::move(outbox_.front());
        outbox_.pop_front();
        outboxBytes_ -= next.xml.size();
        lock.unlock();
        reportOfLastStanza_ = std::move(next.report);
        stream_->Write(next.xml);
    } else if (closeBy_) {
        phase_ = Phase::Closing;
        lock.unlock();
        stream_->Write("</stream:stream>");
    }
}

/// Waits until the socket is ready or `Wake` is called, at most for one tick.
Net::Readiness XmppLink::AwaitSocket() {
    const bool mayRead = MayRead();
    const short wanted = (mayRead ? POLLIN : 0) | (stream_->HasUnsent() ? POLLOUT : 0);
    // If there is nothing to wait for, pass -1 instead of the socket. `poll` always reports connection errors, so the
    // link would otherwise poll without a pause after an error.
    pollfd watched[] = {{.fd = wanted ? stream_->Descriptor() : -1, .events = wanted},
                        {.fd = wakeSignal_, .events = POLLIN}};
    poll(watched, std::size(watched), static_cast<int>((mayRead ? kIdleTick : kFullInboxTick).count()));
    eventfd_t wakings;
    if (watched[1].revents) eventfd_read(wakeSignal_, &wakings);
    const auto isReady = [&](short direction) { return (watched[0].revents & (direction | POLLERR | POLLHUP)) != 0; };
    return {.read = mayRead && isReady(POLLIN), .write = isReady(POLLOUT)};
}

void XmppLink::BecomeOpen() {
    phase_ = Phase::Open;
    {
        const std::lock_guard lock(mutex_);
        wasOpen_ = true;
    }
    events_.connected({});
}

void XmppLink::Wake() const { eventfd_write(wakeSignal_, 1); }

void XmppLink::OnLoggedIn() {
    phase_ = Phase::AwaitingRoster;
    const XmlElement query{.name = "query", .attributes = {{"xmlns", "jabber:iq:roster"}}};
    stream_->Write(Stanza::WireText(Stanza::Iq("get", rosterRequestId_, std::nullopt, query)));
}

void XmppLink::OnStanza(XmlElement stanza) {
    if (Stanza::IsIqAnswer(stanza)) {
        const std::string id = stanza.Attribute("id").value_or("");
        if (phase_ == Phase::AwaitingRoster && id == rosterRequestId_) {
            phase_ = Phase::Greeting;
            if (greeting_) stream_->Write(Stanza::WireText(*greeting_));
        }
        const std::lock_guard lock(mutex_);
        if (auto awaited = awaitedAnswers_.extract(id)) awaited.mapped().set_value(stanza);
    }
    events_.received(std::move(stanza));
}

}  // namespace Qelt::Chat
