/*
 * Shows a changing number of lines with a pool of rows that grows but never shrinks. `Show` stores
 * the lines, fills one row for each, hides the rest and then fits the background to the number of
 * lines.
 */
#include "developer/flags/LineList.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"

namespace Qelt {

REGISTER_TYPE(LineList);

namespace {

constexpr float kCanvasWidth = 1080;
/// The minimum distance between the dark background and the edges of the screen.
constexpr float kVeilMargin = 24;

}  // namespace

void LineList::Describe(Fields& fields) {
    fields.Field("veil", &LineList::veil_);
    fields.Field("rowTemplate", &LineList::rowTemplate_);
}

void LineList::Show(std::vector<Line> lines) {
    lines_ = std::move(lines);
    // Converts paddings from the canvas's left edge to the background's. With the background at x
    // = -600, its left edge is at 480, so a padding of 500 becomes an offset of 20.
    const float veilLeft = kCanvasWidth + veil_->AnchoredPosition().x;
    for (size_t index = 0; index < lines_.size(); ++index) {
        const Line& line = lines_[index];
        SceneObject& row = RowAt(index);
        row.SetName(line.name);
        row.GetComponent<Button>()->SetInteractable(static_cast<bool>(line.whenPressed));

        Text& label = *row.GetComponentBelow<Text>(Among::All);
        label.SetText(line.text);
        label.SetColor(line.style.color);
        label.SetFontStyle(line.style.fontStyle);
        label.SetFontSize(line.style.fontSize);
        label.GetRect().SetOffsets({line.style.leftPadding - veilLeft, 0}, {});
    }
    for (size_t index = 0; index < rows_.size(); ++index) rows_[index]->SetActive(index < lines_.size());
    FitVeil();
}

SceneObject& LineList::RowAt(size_t index) {
    if (index == rows_.size()) {
        rows_.push_back(Templates::Copy(*rowTemplate_, rowTemplate_->Parent()));
        // The button keeps the index, not the line, because the row shows other lines later.
        // `Press` looks up the current one.
        rows_.back()->GetComponent<Button>()->onClick.Add([list = Ref(this), index] { list->Press(index); });
    }
    return *rows_.at(index);
}

void LineList::Press(size_t index) const {
    // The list may have become shorter since the row was filled.
    if (index < lines_.size()) lines_[index].whenPressed();
}

void LineList::FitVeil() {
    // The width of the background if the list has only one line, the frame rate.
    constexpr float kNarrow = 184;
    const float wide = -veil_->AnchoredPosition().x - kVeilMargin;
    const float rowsHeight = rowTemplate_->GetComponent<UiRect>()->Size().y * static_cast<float>(lines_.size());
    const float room = veil_->ParentRect()->Size().y - 2 * kVeilMargin;
    // The background is taller than the viewport of the lines by `kVeilMargin`.
    veil_->SetSizeDifference({lines_.size() > 1 ? wide : kNarrow, std::min(rowsHeight + kVeilMargin, room)});
}

}  // namespace Qelt
