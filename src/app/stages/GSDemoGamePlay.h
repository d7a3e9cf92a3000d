#pragma once

#include "app/stages/GSBase.h"

/// Handles `GatewayDisconnect`: starts offline play.
class HLDemoGamePlay final : public GSHandler {
public:
    explicit HLDemoGamePlay(const IGState& stage) : GSHandler(stage, {TEventType::GatewayDisconnect}) {}
    void Handler(TEventType type, const EventArgs& args) override;
};

/// The stage for playing while the game server is connected, and for the offline demo. The first entry after a login
/// hides the loading screen. The first entry after the start of the program also starts the music.
class GSDemoGamePlay final : public GSBase<HLDemoGamePlay> {
public:
    Task Prepare() override;
    /// Starts offline play if the connection was lost before this stage. Does not do so in the offline demo.
    Task Enter() override;

    void InitManager() {}
    void DeInitManager();
    void InitData() {}
    void DeInitData() {}

private:
    static inline bool firstInit_ = true;
};
