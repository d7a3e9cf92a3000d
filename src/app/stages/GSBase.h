#pragma once

#include <memory>

#include "app/stages/GSHandler.h"

enum class GSStatus { Hang, Prepared, Enter, Exit };

/// Whether a stage's preparation shows on the loading screen's bar.
enum class LoadingBar { No, Yes };

/// All of `GSBase` that does not depend on the handler's class. Stages are made with `std::make_shared`, so a callback
/// bound to one is dropped with it.
class GSCore : public IGState, public std::enable_shared_from_this<GSCore> {
public:
    /// With the bar at 0.
    static void ShowLoadingScreen();

    /// The task ends with `SetPrepared`, or, with a loading bar, when the bar is full after that.
    Task Prepare() override;
    /// Entering takes no time.
    Task Enter() override;
    Task Exit() override;
    Task ResetGS() override;
    void Abort() override;
    void Update() override {}
    /// Moves the bar by one percent; it holds at `kHoldingProgress` until the stage is prepared.
    void LateUpdate() override;

    bool Prepared() const override { return prepared_; }
    bool NeedLoading() const override { return needLoading_; }
    GSStatus NowStatus() const { return status_; }

protected:
    using HandlerMaker = std::unique_ptr<GSHandler> (*)(const IGState& stage);

    static constexpr float kHoldingProgress = 95;

    GSCore(LoadingBar bar, HandlerMaker makeHandler);

    void SetPrepared(bool prepared);
    void SetProgress(float progress) { progress_ = progress; }
    bool IsInCharge() const;
    /// For a stage that has given up: no event moves its handler any more.
    void StopListening() { handler_->Dispose(); }

private:
    void Init();
    Task Begin(GSStatus status);
    Task UntilDone();

    const bool needLoading_;
    const HandlerMaker makeHandler_;
    std::unique_ptr<GSHandler> handler_;
    GSStatus status_ = GSStatus::Hang;
    bool prepared_ = false;
    bool isDone_ = false;
    float progress_ = 0;
};

/// The base of every stage. It owns a handler of the class `T`, and a new one after each reset.
template <std::derived_from<GSHandler> T>
class GSBase : public GSCore {
protected:
    explicit GSBase(LoadingBar bar = LoadingBar::No) : GSCore(bar, &MakeHandler) {}

private:
    static std::unique_ptr<GSHandler> MakeHandler(const IGState& stage) { return std::make_unique<T>(stage); }
};
