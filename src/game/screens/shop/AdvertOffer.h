#pragma once

#include "foundation/frame/OwnedTimer.h"
#include "game/screens/View.h"

namespace UI {

/// The shop's row of free diamonds for adverts: the number left today, and a button with the cooldown.
class AdvertOffer final : public Object {
public:
    /// Registers this object for the rewards of all adverts.
    explicit AdvertOffer(const View& row);

    /// Updates the row now, and every second until `StopUpdates`.
    void Show();
    void StopUpdates() { adsTimer_.Stop(); }
    /// Opens the message box for missing diamonds, which offers free diamonds for an advert.
    void OfferForMissingDiamonds();

private:
    void ShowStatus();
    void Watch();
    void OnAdvertFinished();
    void OnAdvertFailed();
    void Reward();

    View row_;
    OwnedTimer adsTimer_;
    /// True from `OfferForMissingDiamonds` until an advert starts. If no adverts are left today, `Watch` then shows a
    /// toast, because the message box that called it is still visible and cannot show another text.
    bool isNeedToShowToast_ = false;
};

}  // namespace UI
