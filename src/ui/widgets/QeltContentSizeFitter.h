#pragma once

#include "engine/ui/layout/SizeFitter.h"

namespace Qelt::UI {

/// A size fitter that updates its parent's layout at once when its own size changes, except during that layout.
class QeltContentSizeFitter : public SizeFitter {
protected:
    void WhenResized() override;
};

}  // namespace Qelt::UI
