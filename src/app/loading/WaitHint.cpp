/*
 * Changes the loading screen's label while the object lives and recognizes its own text there, so
 * that the destructor leaves alone a label that other code has set since.
 */
#include "app/loading/WaitHint.h"

#include "app/loading/LogoLoading.h"
#include "engine/tasks/Scheduler.h"
#include "ui/widgets/text/QeltText.h"

namespace {

constexpr float kDelaySeconds = 1.5f;

void SetLabel(const std::string& label) { LogoLoading::UpdateLoading(LogoLoading::Progress(), label); }

}  // namespace

WaitHint::WaitHint(std::string label) : delay_(Scheduler::Start(ShowLater(std::move(label)))) {}

WaitHint::~WaitHint() {
    // The waiting task uses this object, so it must not continue after the destruction.
    Scheduler::Stop(delay_);
    if (IsShown()) SetLabel(previous_);
}

void WaitHint::Show(std::string label) {
    Scheduler::Stop(delay_);
    ReplaceLabel(std::move(label));
}

Task WaitHint::ShowLater(std::string label) {
    co_await Wait::Seconds(kDelaySeconds);
    if (LogoLoading::Progress() == 0) ReplaceLabel(std::move(label));
}

void WaitHint::ReplaceLabel(std::string label) {
    // A second hint must not save the first one as the previous label.
    if (!IsShown()) previous_ = LogoLoading::Label();
    shown_ = Qelt::UI::QeltText::Escape(label);
    SetLabel(shown_);
}

bool WaitHint::IsShown() const { return !shown_.empty() && LogoLoading::Label() == shown_; }
