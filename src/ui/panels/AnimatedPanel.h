#pragma once

#include "engine/tasks/Task.h"
#include "ui/panels/UIBase.h"

namespace UI {

/// A panel with a closing animation on its child "Root".
class AnimatedPanel : public UIBase {
protected:
    using UIBase::UIBase;

    /// An override must call the base function.
    void OnHidden() override;

    /// Like `AddClick`, but ignores clicks while the panel is closing or hidden. Does nothing if the template lacks the
    /// child.
    void AddAnswer(std::string_view path, Callback<> answer);
    /// Does nothing if the template lacks the label.
    void SetTextAt(std::string_view path, std::string text);

    /// Plays the closing animation, then calls `beforeHiding` and hides the panel.
    void PlayClose(Callback<> beforeHiding = nullptr);
    bool IsClosing() const { return closing_ != nullptr; }

private:
    TaskHandle closing_;
};

}  // namespace UI
