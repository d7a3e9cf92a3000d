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
    /// Fills the first dropdown below this object, without raising its event.
    void FillDropdown(std::vector<std::string> options, int chosen);
    void FillDropdown(const EnumTable& members, int chosen);

    Ref<Dropdown> dropdown;
};

class UIDebugQuality final : public ChoicePanel {
    void FirstFrame() override;
    void OnSelected() override;
};

/// The shadows of the scene's sun.
class UIDebugShadow final : public ChoicePanel {
    void FirstFrame() override;
    void OnSelected() override;
};

/// The speed of the game, from 0 (paused) to 4.
class UIDebugGameSpeed final : public ChoicePanel {
    void FirstFrame() override { FillDropdown({"0", "1", "2", "3", "4"}, /*chosen=*/1); }
    void OnSelected() override;
};

DESCRIBED_ENUM(EnvType, None, Beta, Dev, Gold);

/// Stores the environment of the entrance service. Does not show the stored value.
class UIDebugEnvType final : public ChoicePanel {
public:
    using EnvType = TechArtTool::EnvType;

private:
    void FirstFrame() override { FillDropdown(DescribeEnum(EnvType{}), /*chosen=*/0); }
    void OnSelected() override;
};

}  // namespace Qelt::TechArtTool
