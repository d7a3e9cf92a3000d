#pragma once

#include <string>

#include "engine/object/Callback.h"
#include "foundation/singletons/SingletonComponent.h"

/// Preloads a rewarded advert, plays it on request, and converts the events of `AdvertService` to callbacks.
class AppLovinAds final : public SingletonComponent<AppLovinAds> {
public:
    /// Does nothing if there is no advert network.
    void Init();
    void PreloadRewardedInterstitial();
    /// Sets the callback for approved rewards.
    void RegisterAdListener(Callback<> playFinishCallBack) { playFinishCallBack_ = std::move(playFinishCallBack); }
    /// Shows an advert as soon as one is loaded. If loading fails, calls `playFailedCallBack` in a later frame. Further
    /// calls do nothing until the network reports an event.
    void Play(Callback<> playFailedCallBack);
    void SetUsername(const std::string& /*name*/) {}

    void onAppLovinEventReceived(const std::string& event);
    void EditorAppLovinEventReceived(const std::string& event) { onAppLovinEventReceived(event); }

    bool isInit() const { return isInit_; }
    bool IsPreloadingRewardedVideo() const { return isPreloading_; }

private:
    void OnLoadResult(const std::string& event);

    Callback<> playFinishCallBack_;
    Callback<> playFailedCallBack_;
    bool isInit_ = false;
    bool isPreloading_ = false;
    bool isLoadedAutoPlay_ = false;
    bool isPlaying_ = false;
};
