#pragma once

#include "engine/maths/Vector3.h"
#include "ui/actions/CompositeActions.h"

namespace Qelt {

/// Creates standard animations. The caller starts them. `scale` and `position` are the target's values at rest.
class UIActionCreator {
public:
    /// Briefly enlarges a number that has changed.
    static UIActionPtr NumChangeAction();
    /// If `useNewType` is true, the object grows slightly beyond its normal size and then shrinks to its normal size.
    static UIActionPtr PopAppearAction(bool useNewType);
    /// If `useNewType` is true, the object grows slightly before it shrinks.
    static UIActionPtr PopDisappearAction(bool useNewType);

    /// Never ends by itself.
    static UIActionPtr RockAction();
    /// Never ends by itself.
    static UIActionPtr AdvanceButtonAction(Vector3 scale, Vector3 position);

    static UIActionPtr ButtonPressAction(Vector3 scale);
    static UIActionPtr ButtonReleaseAction(Vector3 scale);

    /// The whole animation of a toast: appear, rise, pause, rise again and fade.
    static std::shared_ptr<Sequence> FloatTipsAction(Vector3 position);
    /// The last two steps of `FloatTipsAction`: rise again and fade.
    static std::shared_ptr<Sequence> HideFloatTipsAction(Vector3 position);
};

}  // namespace Qelt
