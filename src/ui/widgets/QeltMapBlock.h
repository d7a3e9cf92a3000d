#pragma once

#include "engine/scene/Component.h"

namespace Framework::Script::UI {

/// Marks a UI object that blocks clicks or drags on the map behind it.
class QeltMapBlock : public Component {
public:
    static void Describe(Fields& fields);

    bool BlockMapClick = true;
    bool BlockMapDrag = true;
};

}  // namespace Framework::Script::UI
