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

/// The style of a line. Sizes are in units of the canvas, which is at least 1080 units wide.
struct LineStyle {
    Color color = Color::White();
    FontStyle fontStyle = FontStyle::Normal;
    int fontSize = 30;
    /// The distance of the text from the left edge of a canvas that is 1080 units wide. On a wider canvas, the text
    /// keeps its distance from the right edge.
    float leftPadding = 500;

    bool operator==(const LineStyle&) const = default;
};

/// Shows lines of text on a dark background. The lines can be scrolled if they do not fit on the screen. Each call of
/// `Show` replaces all lines.
class LineList final : public Component {
public:
    struct Line {
        /// The name of the line's object, for scripts.
        std::string name;
        std::string text;
        LineStyle style;
        /// Empty if the line is not a button.
        Callback<> whenPressed;
    };

    static void Describe(Fields& fields);

    void Show(std::vector<Line> lines);

private:
    SceneObject& RowAt(size_t index);
    void Press(size_t index) const;
    void FitVeil();

    Ref<UiRect> veil_;
    /// Inactive. Each line is a copy of this object.
    Ref<SceneObject> rowTemplate_;

    std::vector<Line> lines_;
    std::vector<Ref<SceneObject>> rows_;
};

}  // namespace Qelt
