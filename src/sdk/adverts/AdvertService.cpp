/*
 * Reports each load as failed one frame later, standing in for an advert network.
 */
#include "sdk/adverts/AdvertService.h"

#include "engine/tasks/Task.h"
#include "sdk/adverts/AppLovinAds.h"

namespace {

Task FailInNextFrame() {
    // AppLovinAds::Play stores its callback only after LoadRewarded returns, so an immediate event
    // would miss it.
    co_await Wait::NextFrame();
    AppLovinAds::Instance()->onAppLovinEventReceived("LOADFAILED");
}

}  // namespace

void AdvertService::LoadRewarded() { AppLovinAds::Instance()->StartTask(FailInNextFrame()); }
