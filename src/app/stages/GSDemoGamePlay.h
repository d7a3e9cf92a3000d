#pragma once

#include "app/stages/GSBase.h"

/// Handles `GatewayDisconnect`: starts offline play.
class HLDemoGamePlay final : public GSHandler {
public:
    explicit HLDemoGamePlay(const IGState& stage) : GSHandler(stage, {TEventType::GatewayDisconnect}) {}
    void Handler(TEventType type, const EventArgs& args) override;
};

/// The stage for playing while the game server is connected, and for the offline demo. When the stage starts for the
/// first time after a login, it opens the home screen and hides the loading screen.
class GSDemoGamePlay final : public GSBase<HLDemoGamePlay> {
public:
    Task Prepare() override;
    /// Queues `GSDemoOfflinePlay` if the game server is not connected and no other stage is queued. The offline demo
    /// needs no server and stays in this stage.
    Task Enter() override;

    void InitManager() {}
    void DeInitManager();
    void InitData() {}
    void DeInitData() {}

private:
    static inline bool firstInit_ = true;
};
