#pragma once

#include "foundation/frame/OwnedTimer.h"
#include "game/screens/View.h"

namespace UI {

/// The shop's row of free diamonds for adverts: the number left today, and a button with the cooldown.
class AdvertOffer final : public Object {
public:
    /// Registers this object as the listener of all adverts.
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
    /// True from `OfferForMissingDiamonds` until an advert starts. `Watch` then shows a toast instead of a message box,
    /// because the message box of the offer may still be closing and cannot be opened again.
    bool isNeedToShowToast_ = false;
};

}  // namespace UI
