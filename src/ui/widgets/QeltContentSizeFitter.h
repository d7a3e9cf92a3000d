#pragma once

#include "engine/ui/layout/SizeFitter.h"

namespace Qelt::UI {

/// A size fitter that lays out its parent at once whenever its own size changes, though never from inside that layout.
class QeltContentSizeFitter : public SizeFitter {
protected:
    void WhenResized() override;
};

}  // namespace Qelt::UI
