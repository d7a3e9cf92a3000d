#pragma once

#include "foundation/frame/OwnedTimer.h"
#include "game/screens/View.h"

namespace UI {

/// The shop's offer of free diamonds for watching an advert.
class AdvertOffer final : public Object {
public:
    /// Replaces the callback of `AppLovinAds` for approved rewards.
    explicit AdvertOffer(const View& row);

    /// Updates the row now, and every second until `StopUpdates`.
    void Show();
    void StopUpdates() { adsTimer_.Stop(); }
    /// Opens the message box for missing diamonds, which offers free diamonds for watching an advert.
    void OfferForMissingDiamonds();

private:
    void ShowStatus();
    void Watch();
    void OnAdvertFinished();
    void OnAdvertFailed();
    void Reward();

    View row_;
    OwnedTimer adsTimer_;
    /// True from `OfferForMissingDiamonds` until `Watch` requests an advert. While this is true, `Watch` shows a toast
    /// if no adverts are left today, because the message box may still be visible and cannot show another text.
    bool isNeedToShowToast_ = false;
};

}  // namespace UI
