#pragma once

#include "foundation/frame/OwnedTimer.h"
#include "game/screens/View.h"

namespace UI {

/// The shop's offer of free diamonds for watching an advert.
class AdvertOffer final : public Object {
public:
    /// Registers the callback that `AppLovinAds` calls when the player has earned the reward. Replaces the previous
    /// callback.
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
    /// True after `OfferForMissingDiamonds`, until `Watch` requests an advert. If no adverts are left today, `Watch`
    /// then shows a toast instead of a message box.
    bool isNeedToShowToast_ = false;
};

}  // namespace UI
