#pragma once

#include "engine/object/Callback.h"
#include "engine/scene/SceneObject.h"

class RecyclingList;

namespace UI {

/// Cards side by side, as many as there may be. A drag along the row scrolls it; one across it goes to the card's own
/// drag handler. In a template it joins a RecyclingList whose one row template is the card:
///
///     "QeltScrollRect": {"viewport": "Viewport", "content": "Viewport/Content",
///                        "horizontal": true, "vertical": false},
///     "RecyclingList": {"rowTemplates": ["Viewport/Content/Card"], "spacing": 18, "padding": 24},
///     "CardRow": {}
class CardRow final : public Component {
public:
    /// The cell is active, may have shown another card before, and is named by its position from 0. The index counts
    /// from 1.
    using Fill = Callback<Ref<SceneObject>, int>;

    void Init(Fill fill);
    /// Fills the cells in view anew. The row keeps its place.
    void ShowList(int count);

    /// Hidden, and so is a fresh copy of it.
    Ref<SceneObject> CellTemplate() const;

    void AddRequiredComponents(SceneObject& owner) override;

private:
    RecyclingList& List() const;
    Ref<SceneObject> MakeCell(int position);

    Fill fill_;
};

}  // namespace UI
