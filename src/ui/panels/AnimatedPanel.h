#pragma once

#include "engine/tasks/Task.h"
#include "ui/panels/UIBase.h"

namespace UI {

/// A panel whose "Root" plays a closing motion. Once that has begun it takes no more taps. It hides itself, so its name
/// stays on the manager's stack.
class AnimatedPanel : public UIBase {
protected:
    using UIBase::UIBase;

    /// An override calls this one first.
    void OnHidden() override;

    /// As `AddClick`, but deaf while the panel closes. Does nothing where the template lacks the child.
    void AddAnswer(std::string_view path, Callback<> answer);
    /// Does nothing where the template has no label.
    void SetTextAt(std::string_view path, std::string text);

    /// Plays the closing motion, at the end of which `beforeHiding` is called and the panel is hidden.
    void PlayClose(Callback<> beforeHiding = nullptr);
    bool IsClosing() const { return closing_ != nullptr; }

private:
    TaskHandle closing_;
};

}  // namespace UI
