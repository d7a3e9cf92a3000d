#pragma once

#include "base/Format.h"
#include "engine/scene/SceneObject.h"
#include "tools/controls/ControlLog.h"

/// The base of the pages of the scene "Widgets".
class WidgetsPage : public Component {
protected:
    void Report(const std::string& line) { Owner().GetComponentAbove<ControlLog>()->Report(line); }
};
