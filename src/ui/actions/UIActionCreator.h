#pragma once

#include "engine/maths/Vector3.h"
#include "ui/actions/CompositeActions.h"

namespace Qelt {

/// Ready-made motions, each new and not yet started. `scale` and `position` are the target's values at rest.
class UIActionCreator {
public:
    /// A number bumps.
    static UIActionPtr NumChangeAction();
    /// The new type overshoots a little.
    static UIActionPtr PopAppearAction(bool useNewType);
    static UIActionPtr PopDisappearAction(bool useNewType);

    /// Never ends by itself.
    static UIActionPtr RockAction();
    /// Never ends by itself.
    static UIActionPtr AdvanceButtonAction(Vector3 scale, Vector3 position);

    static UIActionPtr ButtonPressAction(Vector3 scale);
    static UIActionPtr ButtonReleaseAction(Vector3 scale);

    /// A toast's whole life: it appears, rises, holds, rises on and fades.
    static std::shared_ptr<Sequence> FloatTipsAction(Vector3 position);
    /// The last two steps of `FloatTipsAction` alone.
    static std::shared_ptr<Sequence> HideFloatTipsAction(Vector3 position);
};

}  // namespace Qelt
