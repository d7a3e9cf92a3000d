#pragma once

#include "game/screens/View.h"

namespace UI {

/// One of the three looks of the home screen's chest: empty, partly filled or full.
struct RewardBox {
    explicit RewardBox(const View& chest)
        : rewardObj(chest),
          rewardAnimator(chest["chest"]),
          effBurn(chest["ui_gold_star"]),
          effGet(chest["ui_baoxiang_in"]),
          effLoop(chest["ui_baoxiang_loop"]) {
        effBurn.Show();
        effLoop.Show();
        effGet.Hide();
    }

    View rewardObj;
    View rewardAnimator;
    View effBurn;
    View effGet;
    View effLoop;
};

}  // namespace UI
