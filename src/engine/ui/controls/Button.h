/*
 * Declares a control that passes the clicks it receives to its stored listeners.
 */
#pragma once

#include "engine/scene/StoredEvent.h"
#include "engine/ui/controls/Selectable.h"

class Button : public Selectable, public ClickHandler {
public:
    static void Describe(Fields& fields);

    StoredEvent<> onClick;

    void WhenClicked(const PointerEvent& event) override;
};
