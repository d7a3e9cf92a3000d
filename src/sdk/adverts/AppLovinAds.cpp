/*
 * Loads rewarded adverts ahead of time and shows one on request. Play shows a loaded advert at
 * once, or else remembers the request until the network reports the load result. The results
 * arrive through onAppLovinEventReceived, which also loads the next advert after one was closed.
 */
#include "sdk/adverts/AppLovinAds.h"

#include "core/BuildConfig.h"
#include "core/log/D.h"
#include "engine/scene/SceneObject.h"
#include "sdk/adverts/AdvertService.h"

namespace {

const ConfigKey<std::string> kAdvertKey("advert_sdk_key");

}  // namespace

void AppLovinAds::Init() {
    AdvertService& service = AdvertService::Current();
    // Leaves isInit_ false if there is no network.
    if (!service.IsAvailable()) return;
    service.Initialize(kAdvertKey.Get(), Owner().Name());
    PreloadRewardedInterstitial();
    isInit_ = true;
}

void AppLovinAds::PreloadRewardedInterstitial() {
    // Set before the load starts, because load results are ignored while this flag is false.
    isPreloading_ = !AdvertService::Current().IsRewardedReady();
    if (isPreloading_) AdvertService::Current().LoadRewarded();
}

void AppLovinAds::Play(Callback<> playFailedCallBack) {
    // A second request before the next event is dropped, and its callback is not called.
    if (std::exchange(isPlaying_, true)) return;
    PreloadRewardedInterstitial();
    isLoadedAutoPlay_ = isPreloading_;
    // If an advert is already loaded, do not store the callback: the failure of a later preload would call it.
    playFailedCallBack_ = isPreloading_ ? std::move(playFailedCallBack) : nullptr;
    if (!isPreloading_) AdvertService::Current().ShowRewarded();
}

void AppLovinAds::onAppLovinEventReceived(const std::string& event) {
    isPlaying_ = false;
    // Compares only the start, because further data can follow the name.
    if (event.starts_with("REWARDAPPROVEDINFO")) playFinishCallBack_();
    if (event == "HIDDENREWARDED") PreloadRewardedInterstitial();
    if (isPreloading_ && (event == "LOADED" || event == "LOADFAILED")) OnLoadResult(event);
}

void AppLovinAds::OnLoadResult(const std::string& event) {
    isPreloading_ = false;
    // The request is cleared before the callback runs. If the callback calls Play again, clearing
    // it afterwards would erase the new request.
    const bool wasRequested = std::exchange(isLoadedAutoPlay_, false);
    const Callback<> onFailed = std::exchange(playFailedCallBack_, nullptr);
    if (event == "LOADFAILED") {
        onFailed();
        Qelt::D::Warning("==========AppLovinAds======onAppLovinEventReceived=========={0}====", event);
    } else if (wasRequested) {
        AdvertService::Current().ShowRewarded();
    }
}
