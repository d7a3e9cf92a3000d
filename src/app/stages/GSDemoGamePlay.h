#pragma once

#include "app/stages/GSBase.h"

/// Goes to offline play at `GatewayDisconnect`.
class HLDemoGamePlay final : public GSHandler {
public:
    explicit HLDemoGamePlay(const IGState& stage) : GSHandler(stage, {TEventType::GatewayDisconnect}) {}
    void Handler(TEventType type, const EventArgs& args) override;
};

/// The stage in which the player plays. The first entry after a login takes the loading screen away, and the very first
/// also starts the music.
class GSDemoGamePlay final : public GSBase<HLDemoGamePlay> {
public:
    Task Prepare() override;
    /// Goes on to offline play if the link was lost on the way here.
    Task Enter() override;

    void InitManager() {}
    void DeInitManager();
    void InitData() {}
    void DeInitData() {}

private:
    static inline bool firstInit_ = true;
};
