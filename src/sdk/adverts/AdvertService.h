#pragma once

#include <string>

#include "sdk/modules/OutsideService.h"

/// The interface to the advert network, which shows rewarded adverts. The network passes its events as texts to
/// `AppLovinAds::onAppLovinEventReceived`, for example "LOADED", "LOADFAILED", "REWARDAPPROVEDINFO|…" or
/// "HIDDENREWARDED". The network must not do so during a call of this interface.
///
/// This default implementation has no network: each load fails in a later frame.
class AdvertService : public Qelt::OutsideService<AdvertService> {
public:
    virtual bool IsAvailable() const { return false; }
    /// `receiver` is the name of the scene object that receives the events.
    virtual void Initialize(const std::string& /*key*/, const std::string& /*receiver*/) {}

    virtual bool IsRewardedReady() const { return false; }
    virtual void LoadRewarded();
    virtual void ShowRewarded() {}
};
