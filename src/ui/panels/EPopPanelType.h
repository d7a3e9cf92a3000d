#pragma once

namespace UI {

/// What a panel does to the pointer and to what lies behind it; `RulesOf` has the table.
enum class EPopPanelType {
    Other,
    FullScreen,
    PopUp,
    Bubble,
    Mask,
    Exclusive,
    ALLMask,
    /// Closed when another panel opens while this one is the top of the stack.
    PopUpExclusive,
    PopupNoMask,
    CanDragBlockClick,
};

struct PanelRules {
    /// Makes the full-screen panel below it invisible.
    bool fullScreen = false;
    bool blurredBackground = false;
    /// Has an invisible layer behind its content, which keeps the pointer from the panels below.
    bool mask = false;
    /// The mask also keeps clicks from the map.
    bool blocksClicks = false;
    /// The mask also keeps drags from the map.
    bool blocksDrags = false;
    /// A click on the mask closes the top panel of the stack.
    bool clickHides = false;
    /// A drag on the mask closes the top panel of the stack.
    bool dragHides = false;
};

PanelRules RulesOf(EPopPanelType kind);

}  // namespace UI
