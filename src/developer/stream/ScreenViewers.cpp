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
    // `Connected` stays true if the viewer has only closed its sending side, because it may still be reading. If the
    // viewer is gone, sending a picture fails, and `Connected` returns false.
    if (newest_ && !newest_->Connected()) {
        std::exchange(newest_, nullptr)->Close();
        Log::Info("A viewer of the screen disconnected");
    }
    Guard([this] {
        if (Net::SocketPtr viewer = listener_->Accept()) AddViewer(std::move(viewer));
    });
}

void ScreenViewers::AddViewer(Net::SocketPtr viewer) {
    viewer->IgnoreSendErrors();
    if (newest_) earlier_.push_back(newest_);
    if (earlier_.size() > kMaxEarlierViewers) {
        earlier_.front()->Close();
        earlier_.pop_front();
    }
    newest_ = std::move(viewer);
    Log::Info("A viewer of the screen connected");
}
