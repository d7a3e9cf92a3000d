/*
 * Gives a panel a delayed close: `PlayClose` starts the animation and a timer, and the timer's
 * handle in `closing_` both marks the panel as closing and lets `OnHidden` cancel the timer.
 */
#include "ui/panels/AnimatedPanel.h"

#include "engine/animation/StateAnimator.h"
#include "engine/tasks/Scheduler.h"
#include "ui/panels/UnscaledDelay.h"
#include "ui/tools/UITools.h"
#include "ui/widgets/text/QeltText.h"

namespace UI {

void AnimatedPanel::OnHidden() {
    // If the panel is hidden in another way during the animation, this also cancels
    // `beforeHiding`. Clearing the handle makes the panel accept clicks again at its next showing.
    if (const TaskHandle closing = std::exchange(closing_, nullptr)) Scheduler::Stop(closing);
}

void AnimatedPanel::AddAnswer(std::string_view path, Callback<> answer) {
    if (!GetChild(path)) return;
    AddClick(path, [panel = Ref(this), answer] {
        if (panel && panel->Showed() && !panel->IsClosing()) answer();
    });
}

void AnimatedPanel::SetTextAt(std::string_view path, std::string text) {
    if (const auto label = GetComponent<Qelt::UI::QeltText>(path)) label->SetText(std::move(text));
}

void AnimatedPanel::PlayClose(Callback<> beforeHiding) {
    if (const auto animator = GetComponent<StateAnimator>("Root")) animator->Play(UITools::animName[UITools::Close]);
    closing_ = CallAfterUnscaled(UITools::animTine[UITools::Close], [panel = Ref(this), beforeHiding] {
        Guard(beforeHiding);
        // Test again after the callback, which may itself have hidden or destroyed the panel.
        if (panel && panel->IsClosing()) panel->Hide();
    });
}

}  // namespace UI
