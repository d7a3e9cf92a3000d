#pragma once

#include <vector>

#include "engine/ui/graphics/Graphic.h"

/// The caret or the selection of a focused input field, drawn over its label.
class InputCaret : public Graphic {
public:
    /// The caret below `label`, made if there is none. It shares the label's local units.
    static Ref<InputCaret> Over(UiComponent& label);

    void ShowCaret(Rect place, Color color);
    void ShowSelection(std::vector<Rect> areas, Color color);
    bool SnapsToPixels() const override { return true; }

protected:
    void BuildMesh(UiMesh& mesh) override;
    void EachFrame() override;

private:
    std::vector<Rect> areas_;
    /// In unscaled time, so that the caret of a paused game blinks too. Empty while a selection is shown.
    std::optional<double> blinkingSince_;
};
