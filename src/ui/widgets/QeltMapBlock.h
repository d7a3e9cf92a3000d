#pragma once

#include "engine/scene/Component.h"

namespace Framework::Script::UI {

/// Marks a UI object as one that blocks clicks or drags on the map behind it. The map does not read these settings.
class QeltMapBlock : public Component {
public:
    static void Describe(Fields& fields);

    bool BlockMapClick = true;
    bool BlockMapDrag = true;
};

}  // namespace Framework::Script::UI
