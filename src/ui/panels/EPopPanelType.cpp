/*
 * Translates each kind of panel into its rules, where a case names only the rules that it turns on
 * and the others keep their default of false.
 */
#include "ui/panels/EPopPanelType.h"

namespace UI {

PanelRules RulesOf(EPopPanelType kind) {
    using enum EPopPanelType;
    switch (kind) {
        case Other: return {.fullScreen = true, .blurredBackground = true};
        case FullScreen:
        case Mask:
        case ALLMask:
            return {
                .fullScreen = true, .blurredBackground = true, .mask = true, .blocksClicks = true, .blocksDrags = true};
        case PopUp:
            return {.mask = true, .blocksClicks = true, .blocksDrags = true, .clickHides = true, .dragHides = true};
        // Unlike `PopUp`, a bubble does not block the map: a click on the mask calls
        // `OnMaskTouched`, but the map stays usable.
        case Bubble: return {.mask = true, .clickHides = true};
        case Exclusive:
            return {
                .fullScreen = true, .blurredBackground = true, .mask = true, .blocksClicks = true, .clickHides = true};
        case PopUpExclusive: return {.blurredBackground = true};
        case CanDragBlockClick: return {.fullScreen = true, .mask = true, .blocksClicks = true};
        case PopupNoMask: break;
    }
    // `PopupNoMask` ends here with all rules off, as would a new kind without a case.
    return {};
}

}  // namespace UI
