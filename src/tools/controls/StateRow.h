#pragma once

#include "engine/ui/controls/Selectable.h"

/// Shows a control in all its states: adds copies that stay pressed, focused and disabled.
class StateRow final : public Component {
public:
    static void Describe(Fields& fields);

private:
    void FirstFrame() override;

    Ref<Selectable> AddCopy(std::string name);

    Ref<Selectable> control_;
};
