/*
 * Runs a stage's life cycle as tasks that check `isDone_` once per frame. `Prepare`, `Enter` and
 * `Exit` record the status and then wait for this flag. Without a loading bar, `SetPrepared` sets
 * the flag; with one, `LateUpdate` sets it when the bar is full.
 */
#include "app/stages/GSBase.h"

#include <algorithm>

#include "app/loading/LogoLoading.h"
#include "app/stages/GSSwitchMgr.h"

namespace {

constexpr float kFullProgress = 100;

}  // namespace

GSCore::GSCore(LoadingBar bar, HandlerMaker makeHandler)
    : needLoading_(bar == LoadingBar::Yes), makeHandler_(makeHandler) {
    Init();
}

void GSCore::Init() {
    prepared_ = false;
    isDone_ = false;
    handler_ = makeHandler_(*this);
    status_ = GSStatus::Hang;
    progress_ = 0;
    if (needLoading_) ShowLoadingScreen();
}

void GSCore::ShowLoadingScreen() { LogoLoading::ShowLoading(0, "", true); }

Task GSCore::Prepare() { return Begin(GSStatus::Prepared); }

Task GSCore::Enter() {
    isDone_ = true;
    return Begin(GSStatus::Enter);
}

Task GSCore::Exit() {
    handler_->Dispose();
    return Begin(GSStatus::Exit);
}

Task GSCore::ResetGS() {
    // After an earlier `Exit`, only `Init` is needed, which makes a new handler.
    if (status_ != GSStatus::Exit) co_await Exit();
    Init();
}

Task GSCore::Begin(GSStatus status) {
    status_ = status;
    return UntilDone();
}

Task GSCore::UntilDone() {
    while (!isDone_) co_await Wait::NextFrame();
}

void GSCore::Abort() {
    prepared_ = true;
    isDone_ = true;
}

void GSCore::SetPrepared(bool prepared) {
    prepared_ = prepared;
    if (!needLoading_) isDone_ = prepared;
}

bool GSCore::IsInCharge() const { return GSSwitchMgr::IsInCharge(*this); }

void GSCore::LateUpdate() {
    const bool preparing = status_ == GSStatus::Hang || status_ == GSStatus::Prepared;
    if (!needLoading_ || !preparing || progress_ >= kFullProgress) return;
    // Unprepared at 95, the result is min(96, 95) = 95. Once prepared, the bar needs five more
    // frames to reach 100.
    progress_ = std::min(progress_ + 1, prepared_ ? kFullProgress : kHoldingProgress);
    LogoLoading::SetProgress(progress_);
    if (progress_ >= kFullProgress) isDone_ = true;
}
