#pragma once

#include "engine/object/Callback.h"
#include "engine/scene/SceneObject.h"

class RecyclingList;

namespace UI {

/// A horizontal list with any number of cards. Drags along the row scroll the row. Other drags reach the card's own
/// drag handler. In a template, the same object needs a `RecyclingList` whose only row template is the card:
///
///     "QeltScrollRect": {"viewport": "Viewport", "content": "Viewport/Content",
///                        "horizontal": true, "vertical": false},
///     "RecyclingList": {"rowTemplates": ["Viewport/Content/Card"], "spacing": 18, "padding": 24},
///     "CardRow": {}
class CardRow final : public Component {
public:
    /// Shows a card in a cell. Receives the active cell and the number of the card, from 1. The name of the cell is
    /// this number minus 1. Cells are reused, so the callback must replace everything that another card has set.
    using Fill = Callback<Ref<SceneObject>, int>;

    void Init(Fill fill);
    /// Sets the number of cards and fills all visible cells again. Keeps the scroll position if the row is long enough.
    void ShowList(int count);

    /// The inactive cell that the row copies. If a caller copies the cell, the copy is inactive too.
    Ref<SceneObject> CellTemplate() const;

    void AddRequiredComponents(SceneObject& owner) override;

private:
    RecyclingList& List() const;
    Ref<SceneObject> MakeCell(int position);

    Fill fill_;
};

}  // namespace UI
