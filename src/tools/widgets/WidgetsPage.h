#pragma once

#include "base/Format.h"
#include "engine/scene/SceneObject.h"
#include "tools/controls/ControlLog.h"

/// What works one page of the scene Widgets. Only templates name these classes, so they have no headers.
class WidgetsPage : public Component {
protected:
    /// Writes the line to the log, and below the scene's title.
    void Tell(const std::string& line) { Owner().GetComponentAbove<ControlLog>()->Tell(line); }
};
