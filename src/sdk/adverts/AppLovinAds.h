#pragma once

#include <string>

#include "engine/object/Callback.h"
#include "foundation/singletons/SingletonComponent.h"

/// Keeps one rewarded advert loaded, plays it on request, and turns the texts that the `AdvertService` sends into the
/// caller's callbacks.
class AppLovinAds final : public SingletonComponent<AppLovinAds> {
public:
    /// Does nothing on a platform without a provider.
    void Init();
    void PreloadRewardedInterstitial();
    /// Called for every reward that is approved from now on.
    void RegisterAdListener(Callback<> playFinishCallBack) { playFinishCallBack_ = std::move(playFinishCallBack); }
    /// Shows an advert as soon as one is loaded; if none can be, the callback is called, in a later frame. Ignored
    /// until the provider has said something about the last request.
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
