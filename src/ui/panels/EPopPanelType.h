#pragma once

namespace UI {

/// The kind of a panel decides which clicks and drags it blocks and what it hides; see `RulesOf`.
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
    /// A click on the mask closes the top panel of the stack.
    bool clickHides = false;
    /// A drag on the mask closes the top panel of the stack.
    bool dragHides = false;
};

PanelRules RulesOf(EPopPanelType kind);

}  // namespace UI
