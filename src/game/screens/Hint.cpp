/*
 * Shows a hint bubble for a short time after a tap.
 */
#include "game/screens/Hint.h"

#include "foundation/frame/NTimer.h"

namespace UI {

void OfferHint(const View& button, const View& bubble) {
    constexpr float kSecondsShown = 2;
    bubble.Hide();
    button.OnClick([bubble, timer = Qelt::NTimer::New()] {
        bubble.Show();
        timer->StartCountdown(kSecondsShown, [bubble] {
            // The bubble may be gone when the countdown ends.
            if (bubble) bubble.Hide();
        });
    });
}

}  // namespace UI
