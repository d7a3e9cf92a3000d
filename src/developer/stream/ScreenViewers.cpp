#include "developer/stream/ScreenViewers.h"

#include <utility>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"

ScreenViewers::ScreenViewers(const Net::IPEndPoint& endPoint)
    : listener_(Net::AsyncSocket::Open(endPoint.address.family)) {
    listener_->Listen(endPoint, /*backlog=*/kMaxEarlierViewers);
}

ScreenViewers::~ScreenViewers() {
    if (newest_) newest_->Close();
    for (const Net::SocketPtr& viewer : earlier_) viewer->Close();
}

void ScreenViewers::Update() {
    // One that has only ended its own half may still be reading; one that has gone refuses the next picture.
    if (newest_ && !newest_->Connected()) {
        std::exchange(newest_, nullptr)->Close();
        Log::Info("The viewer of the screen has gone");
    }
    Guard([this] {
        if (Net::SocketPtr viewer = listener_->Accept()) Admit(std::move(viewer));
    });
}

void ScreenViewers::Admit(Net::SocketPtr viewer) {
    viewer->IgnoreSendErrors();
    if (newest_) earlier_.push_back(newest_);
    if (earlier_.size() > kMaxEarlierViewers) {
        earlier_.front()->Close();
        earlier_.pop_front();
    }
    newest_ = std::move(viewer);
    Log::Info("A viewer watches the screen");
}
