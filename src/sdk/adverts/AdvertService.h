#pragma once

#include <string>

#include "sdk/modules/OutsideService.h"

/// The network that rewarded adverts come from. It answers by texts to `AppLovinAds::onAppLovinEventReceived`, never
/// inside a call: "LOADED", "LOADFAILED", "REWARDAPPROVEDINFO|…", "HIDDENREWARDED" and others.
///
/// Here there is none, so every load fails in a later frame.
class AdvertService : public Qelt::OutsideService<AdvertService> {
public:
    /// Whether there is a network to initialize.
    virtual bool IsAvailable() const { return false; }
    /// `receiver` names the scene object that gets the events.
    virtual void Initialize(const std::string& /*key*/, const std::string& /*receiver*/) {}

    virtual bool IsRewardedReady() const { return false; }
    virtual void LoadRewarded();
    virtual void ShowRewarded() {}
};
