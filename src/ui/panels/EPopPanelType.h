#pragma once

namespace UI {

/// The kind of a panel. `RulesOf` returns the rules for each kind.
enum class EPopPanelType {
    Other,
    FullScreen,
    PopUp,
    Bubble,
    Mask,
    Exclusive,
    ALLMask,
    /// Closed when another panel is pushed above this panel on the stack.
    PopUpExclusive,
    PopupNoMask,
    CanDragBlockClick,
};

struct PanelRules {
    /// Hides the full-screen panel below.
    bool fullScreen = false;
    bool blurredBackground = false;
    /// An invisible layer behind the panel's content blocks the pointer for the panels below.
    bool mask = false;
    /// The mask also blocks clicks on the map.
    bool blocksClicks = false;
    /// The mask also blocks drags on the map.
    bool blocksDrags = false;
    /// A click on the mask calls `UIBase::OnMaskTouched`.
    bool clickHides = false;
    /// A drag on the mask calls `UIBase::OnMaskTouched`.
    bool dragHides = false;
};

PanelRules RulesOf(EPopPanelType kind);

}  // namespace UI
