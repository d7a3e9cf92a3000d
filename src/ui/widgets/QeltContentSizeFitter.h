#pragma once

#include "engine/ui/layout/SizeFitter.h"

namespace Qelt::UI {

/// A size fitter that immediately rebuilds the layout of its parent object when its own size changes. Does nothing if
/// that layout is already being rebuilt.
class QeltContentSizeFitter : public SizeFitter {
protected:
    void WhenResized() override;
};

}  // namespace Qelt::UI
