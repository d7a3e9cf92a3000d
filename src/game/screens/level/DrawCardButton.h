#pragma once

#include <memory>
#include <vector>

#include "game/screens/View.h"

class PlayParabolaAnimation;

namespace UI {

/// Buys a gold pack from the battle screen. The new armies are on the board at once, but stay hidden until a star has
/// flown from their card to their cell.
class DrawCardButton final : public Object {
public:
    /// `goForGold` answers the box that tells of missing gold.
    DrawCardButton(const View& screen, Callback<> goForGold);

    /// The price, and whether it can be paid.
    void ShowDrawCard();
    void ResetDrawSlider();
    /// Ends all flights, and shows the armies that were waiting for theirs.
    void ShowWaitingArmies();

    void DoTutorLottery();

private:
    void ClickFightCard();
    void ClickFightCardNoMoney();
    void PlayDrawCardSucceedEffect();
    void FlyToFormation(int posId);
    void FlyToBag();
    PlayParabolaAnimation& NewTrail(float seconds);
    /// The cell's army appears at the arrival; the bag has none to show.
    void Launch(PlayParabolaAnimation& trail, Vector3 target, int posId);
    void Land(Ref<SceneObject> trail, int posId);

    View screen_;
    /// The tutorial's tip borrows it, so it is not always found by its path.
    View button_;
    View effRoot_;
    Callback<> goForGold_;
    /// Where the armies of the last draw went. The popup adds those of its own draws.
    std::shared_ptr<std::vector<int>> posIdList_ = std::make_shared<std::vector<int>>();
    std::vector<Ref<SceneObject>> effects_;
};

}  // namespace UI
