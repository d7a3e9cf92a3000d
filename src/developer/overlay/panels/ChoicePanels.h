#pragma once

#include "engine/ui/controls/Dropdown.h"

// Panels with a dropdown for one setting.
namespace Qelt::TechArtTool {

class ChoicePanel : public Component {
public:
    static void Describe(Fields& fields);

    /// Called when the user selects another option.
    virtual void OnSelected() = 0;

protected:
    /// Sets the options of the first active dropdown at or below this object, without raising the dropdown's event.
    void FillDropdown(std::vector<std::string> options, int chosen);
    void FillDropdown(const EnumTable& members, int chosen);

    Ref<Dropdown> dropdown;
};

class UIDebugQuality final : public ChoicePanel {
    void FirstFrame() override;
    void OnSelected() override;
};

/// Selects the shadows of the scene's sun.
class UIDebugShadow final : public ChoicePanel {
    void FirstFrame() override;
    void OnSelected() override;
};

/// Selects the speed of the game, from 0 (paused) to 4.
class UIDebugGameSpeed final : public ChoicePanel {
    void FirstFrame() override { FillDropdown({"0", "1", "2", "3", "4"}, /*chosen=*/1); }
    void OnSelected() override;
};

DESCRIBED_ENUM(EnvType, None, Beta, Dev, Gold);

/// Stores the selected environment under `Entrance::EnvironmentPrefKey`. Initially shows `None`, not the stored
/// environment.
class UIDebugEnvType final : public ChoicePanel {
public:
    using EnvType = TechArtTool::EnvType;

private:
    void FirstFrame() override { FillDropdown(DescribeEnum(EnvType{}), /*chosen=*/0); }
    void OnSelected() override;
};

}  // namespace Qelt::TechArtTool
