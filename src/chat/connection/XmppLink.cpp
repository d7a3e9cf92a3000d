#include "chat/connection/XmppLink.h"

#include <fcntl.h>
#include <linux/tcp.h>
#include <netinet/in.h>
#include <poll.h>
#include <pthread.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include <condition_variable>
#include <csignal>
#include <thread>
#include <utility>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/SetIfNew.h"
#include "chat/stanzas/Stanza.h"

namespace Qelt::Chat {
namespace {

/// How often an idle link lets the library look at its own time limits.
constexpr std::chrono::milliseconds kIdleTick{500};
/// How often a resting link asks whether there is room again.
constexpr std::chrono::milliseconds kRestTick{10};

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

/// The library writes to its socket in a way that would end the process once the server is gone.
void IgnoreBrokenPipesOnThisThread() {
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);
}

/// All that has ever come through the socket, read or not.
uint64_t BytesReceived(int socket) {
    tcp_info facts{};
    socklen_t size = sizeof facts;
    return getsockopt(socket, IPPROTO_TCP, TCP_INFO, &facts, &size) == 0 ? facts.tcpi_bytes_received : 0;
}

}  // namespace

std::shared_ptr<XmppLink> XmppLink::Open(XmppAccount account, std::optional<XmlElement> greeting, Events events) {
    const auto link = std::make_shared<XmppLink>(std::move(account), std::move(greeting), std::move(events));
    auto threadsShare = std::make_unique<std::shared_ptr<XmppLink>>(link);

    pthread_attr_t attributes;
    pthread_attr_init(&attributes);
    pthread_attr_setstacksize(&attributes, XmppStream::kStackSize);
    pthread_attr_setdetachstate(&attributes, PTHREAD_CREATE_DETACHED);
    pthread_t thread;
    const int error = pthread_create(&thread, &attributes, ThreadMain, threadsShare.get());
    pthread_attr_destroy(&attributes);
    if (error) throw std::system_error(error, std::generic_category(), "no thread for the link");
    threadsShare.release();
    gRunningLinks->Change(+1);
    return link;
}

void XmppLink::AwaitEndOfAll(std::chrono::milliseconds patience) {
    RunningLinks& links = *gRunningLinks;
    std::unique_lock lock(links.mutex);
    links.changed.wait_for(lock, patience, [&] { return links.count == 0; });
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
    if (!isOver_ && !closeBy_) {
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
    if (socket_ >= 0) shutdown(socket_, SHUT_RDWR);
    awaitedAnswers_.clear();
    const std::deque<Outgoing> unsent = std::exchange(outbox_, {});
    lock.unlock();
    Wake();
    for (const Outgoing& stanza : unsent) {
        if (stanza.report) stanza.report(false);
    }
}

void* XmppLink::ThreadMain(void* threadsShare) {
    IgnoreBrokenPipesOnThisThread();
    Guard([&] {
        const std::unique_ptr<std::shared_ptr<XmppLink>> share(static_cast<std::shared_ptr<XmppLink>*>(threadsShare));
        XmppLink& link = **share;
        std::string reason = "the link failed";
        Guard([&] { reason = link.Serve(); });
        if (link.beingWritten_ && link.beingWritten_->report) link.beingWritten_->report(false);
        link.Abort();
        if (const std::lock_guard lock(link.mutex_); link.socket_ >= 0) close(std::exchange(link.socket_, -1));
        if (link.phase_ < Phase::Open) link.events_.connected(Failure{reason});
    });
    gRunningLinks->Change(-1);
    return nullptr;
}

/// Gives the reason of the end.
std::string XmppLink::Serve() {
    XmppStream stream(account_, *this);
    uint64_t bytesReceived = 0;
    for (bool isBusy = true; !stream.EndReason() && !MustEnd();) {
        if (MustRest()) {
            std::this_thread::sleep_for(kRestTick);
            continue;
        }
        isBusy |= WriteNext(stream);
        const bool waitsForRoom = beingWritten_ || stream.IsConnecting();
        const bool hasInput = AwaitSocket(waitsForRoom, isBusy ? std::chrono::milliseconds(0) : kIdleTick);
        isBusy = stream.Work(hasInput);
        // The library may have read what came only after the look at the socket.
        if (const uint64_t received = BytesReceived(socket_); SetIfNew(bytesReceived, received)) events_.read("");
    }
    return stream.EndReason().value_or("the link was closed");
}

bool XmppLink::MustEnd() {
    const std::lock_guard lock(mutex_);
    return isOver_ || (closeBy_ && std::chrono::steady_clock::now() > *closeBy_);
}

/// The library cannot write without reading, so both wait; but not the login, nor the last words before the end.
bool XmppLink::MustRest() {
    if (const std::lock_guard lock(mutex_); phase_ != Phase::Open || closeBy_) return false;
    return events_.isFull();
}

/// The stream gets one stanza at a time, so that we know which of them never left. Gives whether it got anything.
bool XmppLink::WriteNext(XmppStream& stream) {
    if (beingWritten_) return false;
    if (loginStep_) {
        beingWritten_ = Outgoing{*std::exchange(loginStep_, std::nullopt)};
    } else {
        std::unique_lock lock(mutex_);
        if (phase_ != Phase::Open || (outbox_.empty() && !closeBy_)) return false;
        if (outbox_.empty()) {
            lock.unlock();
            phase_ = Phase::SaidGoodbye;
            stream.Close();
            return true;
        }
        beingWritten_ = std::move(outbox_.front());
        outbox_.pop_front();
    }
    stream.Write(beingWritten_->xml);
    return true;
}

/// Gives whether there is input.
bool XmppLink::AwaitSocket(bool alsoForRoom, std::chrono::milliseconds timeOut) {
    const short wanted = POLLIN | (alsoForRoom ? POLLOUT : 0);
    pollfd watched[] = {{.fd = socket_, .events = wanted}, {.fd = wakeSignal_, .events = POLLIN}};
    poll(watched, std::size(watched), static_cast<int>(timeOut.count()));
    eventfd_t wakings;
    if (watched[1].revents) eventfd_read(wakeSignal_, &wakings);
    return watched[0].revents & POLLIN;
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

void XmppLink::OnSocket(int descriptor) {
    const int on = 1;
    setsockopt(descriptor, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    fcntl(descriptor, F_SETFD, FD_CLOEXEC);
    const std::lock_guard lock(mutex_);
    if (socket_ >= 0) close(socket_);
    socket_ = fcntl(descriptor, F_DUPFD_CLOEXEC, 0);
    if (socket_ < 0) throw std::system_error(errno, std::generic_category(), "cannot watch the link's socket");
}

void XmppLink::OnLoggedIn() {
    phase_ = Phase::AwaitingRoster;
    const XmlElement query{.name = "query", .attributes = {{"xmlns", "jabber:iq:roster"}}};
    loginStep_ = Stanza::WireText(Stanza::Iq("get", rosterRequestId_, std::nullopt, query));
}

void XmppLink::OnRead(std::string_view xml) { events_.read(xml); }

void XmppLink::OnWritten(std::string_view xml) {
    events_.written(xml);
    if (!beingWritten_ || beingWritten_->xml != xml) return;
    const SendReport report = std::exchange(beingWritten_, std::nullopt)->report;
    if (report) report(true);
    if (phase_ == Phase::Greeting) BecomeOpen();
}

void XmppLink::OnStanza(XmlElement stanza) {
    if (Stanza::IsIqAnswer(stanza)) {
        const std::string id = stanza.Attribute("id").value_or("");
        if (phase_ == Phase::AwaitingRoster && id == rosterRequestId_) {
            phase_ = Phase::Greeting;
            if (greeting_) {
                loginStep_ = Stanza::WireText(*greeting_);
            } else {
                BecomeOpen();
            }
        }
        const std::lock_guard lock(mutex_);
        if (auto awaited = awaitedAnswers_.extract(id)) awaited.mapped().set_value(stanza);
    }
    events_.received(std::move(stanza));
}

}  // namespace Qelt::Chat
