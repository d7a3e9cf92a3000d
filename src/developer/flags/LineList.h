#pragma once

#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/object/Callback.h"
#include "engine/scene/Component.h"
#include "engine/text/FontStyle.h"

class SceneObject;
class UiRect;

namespace Qelt {

/// The look of one line. Sizes are units of the canvas that is 1080 wide.
struct LineStyle {
    Color color = Color::White();
    FontStyle fontStyle = FontStyle::Normal;
    int fontSize = 30;
    /// From the left edge of the canvas that is 1080 wide.
    float leftPadding = 500;

    bool operator==(const LineStyle&) const = default;
};

/// Lines of text on a dark veil, which scroll when the screen is too low for them. Its user keeps no widgets, and says
/// in every frame what there is to see.
class LineList final : public Component {
public:
    struct Line {
        /// The name of the line's object, for scripts.
        std::string name;
        std::string text;
        LineStyle style;
        /// Empty for a label.
        Callback<> whenPressed;
    };

    static void Describe(Fields& fields);

    void Show(std::vector<Line> lines);

private:
    SceneObject& RowAt(size_t index);
    void Press(size_t index) const;
    void FitVeil();

    Ref<UiRect> veil_;
    /// Inactive; each line is shown by a copy beside it.
    Ref<SceneObject> rowTemplate_;

    std::vector<Line> lines_;
    std::vector<Ref<SceneObject>> rows_;
};

}  // namespace Qelt
