#pragma once

#include "engine/ui/controls/Dropdown.h"

// The panels that offer one setting in a dropdown.
namespace Qelt::TechArtTool {

class ChoicePanel : public Component {
public:
    static void Describe(Fields& fields);

    /// Answers a change of the dropdown.
    virtual void OnSelected() = 0;

protected:
    /// Fills the first dropdown below, without an event.
    void Offer(std::vector<std::string> options, int chosen);
    void Offer(const EnumTable& members, int chosen);

    Ref<Dropdown> dropdown;
};

class UIDebugQuality final : public ChoicePanel {
    void FirstFrame() override;
    void OnSelected() override;
};

/// Offers the kinds of shadows of the scene's sun, if it has one.
class UIDebugShadow final : public ChoicePanel {
    void FirstFrame() override;
    void OnSelected() override;
};

/// Offers speeds from 0, which stops the game's time, to four times as fast.
class UIDebugGameSpeed final : public ChoicePanel {
    void FirstFrame() override { Offer({"0", "1", "2", "3", "4"}, /*chosen=*/1); }
    void OnSelected() override;
};

DESCRIBED_ENUM(EnvType, None, Beta, Dev, Gold);

/// Stores the entrance's environment, and does not read it back.
class UIDebugEnvType final : public ChoicePanel {
public:
    using EnvType = TechArtTool::EnvType;

private:
    void FirstFrame() override { Offer(DescribeEnum(EnvType{}), /*chosen=*/0); }
    void OnSelected() override;
};

}  // namespace Qelt::TechArtTool
