#pragma once

#include "engine/ui/controls/Selectable.h"

/// Shows a control in all its states side by side: after it come copies that stay pressed, focused and off.
class StateRow final : public Component {
public:
    static void Describe(Fields& fields);

private:
    void FirstFrame() override;

    Ref<Selectable> AddCopy(std::string name);

    Ref<Selectable> control_;
};
