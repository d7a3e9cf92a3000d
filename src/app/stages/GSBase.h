#pragma once

#include <memory>

#include "app/stages/GSHandler.h"

enum class GSStatus { Hang, Prepared, Enter, Exit };

/// Whether the loading screen shows the progress of a stage's preparation.
enum class LoadingBar { No, Yes };

/// The part of `GSBase` that does not depend on the template parameter. Derive stages from `GSBase`, not from this
/// class. Create stages with `std::make_shared`, so that callbacks that are bound to a stage do nothing after the stage
/// is destroyed.
class GSCore : public IGState, public std::enable_shared_from_this<GSCore> {
public:
    static void ShowLoadingScreen();

    /// The task finishes after `SetPrepared`. With a loading bar, it also waits until the bar is full.
    Task Prepare() override;
    /// The task finishes at once.
    Task Enter() override;
    Task Exit() override;
    Task ResetGS() override;
    void Abort() override;
    void Update() override {}
    /// Advances the loading bar by one percent. The bar waits at `kHoldingProgress` until the stage is prepared.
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
    /// Call this after a failure, so that the stage's handler receives no more events.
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

/// The base of every stage of the login and of the game. Owns an event handler of class `T`, which is replaced at each
/// reset.
template <std::derived_from<GSHandler> T>
class GSBase : public GSCore {
protected:
    explicit GSBase(LoadingBar bar = LoadingBar::No) : GSCore(bar, &MakeHandler) {}

private:
    static std::unique_ptr<GSHandler> MakeHandler(const IGState& stage) { return std::make_unique<T>(stage); }
};
