#pragma once

#include "foundation/frame/NTimer.h"
#include "game/screens/View.h"

namespace UI {

/// The shop's row of free diamonds: how many are left today, and the cooldown on its button.
class AdvertOffer final : public Object {
public:
    /// The offer becomes the listener of all adverts.
    explicit AdvertOffer(const View& row);

    /// Keeps the row up to date until `Rest`.
    void Show();
    void Rest() { adsTimer_->Destroy(); }
    /// Opens the box that tells of missing diamonds, and offers the free ones.
    void OfferForMissingDiamonds();

private:
    void ShowStatus();
    void Watch();
    void OnAdvertFinished();
    void OnAdvertFailed();
    void Reward();

    View row_;
    std::shared_ptr<Qelt::NTimer::Timer> adsTimer_ = Qelt::NTimer::New();
    /// A box that is closing cannot give way to another, so its answer is a toast.
    bool isNeedToShowToast_ = false;
};

}  // namespace UI
