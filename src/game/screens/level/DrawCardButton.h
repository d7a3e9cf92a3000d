#pragma once

#include <memory>
#include <vector>

#include "game/screens/View.h"

class PlayParabolaAnimation;

namespace UI {

/// The button on the battle screen that buys a pack of cards for gold. The new armies are placed at once, but those on
/// the board are hidden until a star has flown to their cell.
class DrawCardButton final : public Object {
public:
    /// `openGoldOffers` is called from the message box for missing gold.
    DrawCardButton(const View& screen, Callback<> openGoldOffers);

    /// Updates the price and its colour, which shows whether the player can pay.
    void ShowDrawCard();
    void ResetDrawSlider();
    /// Cancels the flights of all stars and shows the hidden armies at once.
    void FinishFlights();

    void DoTutorLottery();

private:
    void ClickFightCard();
    void ClickFightCardNoMoney();
    void PlayDrawCardSucceedEffect();
    void FlyToFormation(int posId);
    void FlyToBag();
    PlayParabolaAnimation& NewTrail(float seconds);
    /// Starts the flight of a star to `target`. On arrival, shows the army on cell `posId`, which may be `kInBag`.
    void StartFlight(PlayParabolaAnimation& trail, Vector3 target, int posId);
    void OnArrived(Ref<SceneObject> trail, int posId);

    View screen_;
    /// Must not be searched again by its path, because the path changes while the tutorial highlights the button.
    View button_;
    View effRoot_;
    Callback<> openGoldOffers_;
    /// The cells of the armies that were drawn since the last `FinishFlights`. Also contains the cells of armies from
    /// packs that the player bought in the draw popup.
    std::shared_ptr<std::vector<int>> posIdList_ = std::make_shared<std::vector<int>>();
    std::vector<Ref<SceneObject>> effects_;
};

}  // namespace UI
