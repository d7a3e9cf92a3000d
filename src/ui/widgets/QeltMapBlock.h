#pragma once

#include "engine/scene/Component.h"

namespace Framework::Script::UI {

/// Settings for a UI object that should block clicks or drags on the map behind it. They have no effect, because the
/// map does not read them.
class QeltMapBlock : public Component {
public:
    static void Describe(Fields& fields);

    bool BlockMapClick = true;
    bool BlockMapDrag = true;
};

}  // namespace Framework::Script::UI
