/*
 * Checks late in each frame how much of the screen the keyboard covers while the field has the
 * focus, and acts when this ratio changes. A new ratio moves the panel at once, but a return to 0
 * puts it back at the end of the frame. If another field takes over the same panel in the
 * meantime, `gLastMover` names that field and the panel stays where it is.
 */
#include "ui/widgets/text/QeltTouchKeyBoard.h"

#include "base/Immortal.h"
#include "base/SetIfNew.h"
#include "engine/platform/Screen.h"
#include "engine/tasks/Task.h"
#include "engine/ui/controls/InputField.h"

namespace Qelt::UI {
namespace {

constexpr float kReferenceHeight = 1080;

/// The component that moved a panel last.
Immortal<Ref<QeltTouchKeyBoard>> gLastMover;

}  // namespace

REGISTER_TYPE(QeltTouchKeyBoard);

void QeltTouchKeyBoard::Describe(Fields& fields) {
    fields.Field("m_MovePanel", &QeltTouchKeyBoard::m_MovePanel);
    fields.Field("m_ChangRectSize", &QeltTouchKeyBoard::m_ChangRectSize);
}

float QeltTouchKeyBoard::GetKeyboardHeightRatio() {
    const int height = Screen::Height();
    // The cast avoids an integer division: (1920 - 1152) / 1920 gives 0.4 and not 0.
    return height > 0 ? static_cast<float>(height - Screen::VisibleHeight()) / height : 0;
}

void QeltTouchKeyBoard::FirstFrame() {
    inputField_ = Owner().GetComponent<InputField>();
    panel_ = m_MovePanel->GetComponent<UiRect>();
    // `PutBack` restores these values, so they must be read before the panel is first moved.
    originalOffsetMin_ = panel_->OffsetMin();
    originalHeight_ = panel_->Size().y;
    originalPosition_ = m_MovePanel->Position();
}

void QeltTouchKeyBoard::LateInFrame() {
    if (!inputField_ || !panel_) return;
    const float ratio = inputField_->IsFocused() ? GetKeyboardHeightRatio() : 0;
    if (!SetIfNew(keyboardHeightRatio_, ratio)) return;

    if (ratio != 0) {
        MakeRoom(ratio);
    } else if (panel_->OffsetMin() != originalOffsetMin_) {
        StartTask(DelayedExecute());
    }
}

void QeltTouchKeyBoard::WhenDisabled() {
    // Puts the panel back without waiting, and only if the last ratio was not 0.
    if (SetIfNew(keyboardHeightRatio_, 0)) PutBack();
}

void QeltTouchKeyBoard::MakeRoom(float ratio) {
    *gLastMover = this;
    if (m_ChangRectSize) {
        // Starts from the original offset, so successive ratios do not add up. A ratio of 0.4
        // raises the lower edge of a panel 1000 high by 400.
        panel_->SetOffsets(originalOffsetMin_ + Vector2{0, ratio * originalHeight_}, panel_->OffsetMax());
    } else {
        // A ratio of 0.4 gives a height of 0.6 * 1080 = 648.
        m_MovePanel->SetPosition({m_MovePanel->Position().x, (1 - ratio) * kReferenceHeight, 0});
    }
}

Task QeltTouchKeyBoard::DelayedExecute() {
    co_await Wait::EndOfFrame();
    PutBack();
}

void QeltTouchKeyBoard::PutBack() {
    const Ref<QeltTouchKeyBoard> last = *gLastMover;
    if (!panel_ || (last && last != this && last->m_MovePanel == m_MovePanel)) return;
    if (m_ChangRectSize) {
        panel_->SetOffsets(originalOffsetMin_, panel_->OffsetMax());
    } else {
        m_MovePanel->SetPosition({m_MovePanel->Position().x, originalPosition_.y, 0});
    }
}

}  // namespace Qelt::UI
