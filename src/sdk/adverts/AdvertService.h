#pragma once

#include <string>

#include "sdk/modules/OutsideService.h"

/// The interface to the advert network, which shows rewarded adverts. It reports events as texts to
/// `AppLovinAds::onAppLovinEventReceived`, never during a call: "LOADED", "LOADFAILED", "REWARDAPPROVEDINFO|…",
/// "HIDDENREWARDED" and others.
///
/// This default implementation has no network: every load fails in a later frame.
class AdvertService : public Qelt::OutsideService<AdvertService> {
public:
    /// True if there is an advert network.
    virtual bool IsAvailable() const { return false; }
    /// `receiver` is the name of the scene object that receives the events.
    virtual void Initialize(const std::string& /*key*/, const std::string& /*receiver*/) {}

    virtual bool IsRewardedReady() const { return false; }
    virtual void LoadRewarded();
    virtual void ShowRewarded() {}
};
