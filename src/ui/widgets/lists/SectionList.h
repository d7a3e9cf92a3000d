#pragma once

#include "engine/ui/controls/RecyclingList.h"
#include "ui/input/UIEvent.h"

namespace UI {

/// A list of sections, each with a header and rows. A tap on a header hides or shows the rows of its section. Sections
/// and the rows of a section are numbered from 1. In a template, the same object needs a `RecyclingList` whose row
/// templates are the header and the row, in this order:
///
///     "RecyclingList": {"rowTemplates": ["Viewport/Content/Header", "Viewport/Content/Row"], "spacing": 12},
///     "SectionList": {}
///
/// A header may have a child "Open", which is active while the rows are shown, and a child "Closed", which is active
/// while the rows are hidden.
class SectionList final : public Component {
public:
    /// Receives the header and the number of its section.
    using HeaderHandler = Callback<Ref<SceneObject>, int>;
    /// Receives the row, the number of its section and the number of the row.
    using RowHandler = Callback<Ref<SceneObject>, int, int>;

    /// Headers and rows are reused, so `fillHeader` and `fillRow` must replace everything that another section or row
    /// has set.
    void Init(HeaderHandler fillHeader, RowHandler fillRow, RowHandler onClickRow = nullptr);
    /// Opens all sections and scrolls to the top. `rowCounts` contains the number of rows of each section. A section
    /// without rows is not shown.
    void ShowList(const std::vector<int>& rowCounts);

    void AddRequiredComponents(SceneObject& owner) override;

private:
    struct Section {
        int rowCount = 0;
        bool isOpen = true;
        /// The header's index in the recycling list. If the section is empty, the index of the next header.
        int headerIndex = 0;
    };

    RecyclingList& List() const;
    void Arrange(RecyclingList::Place place);
    /// Returns the number of the section that contains the element `index` of the recycling list.
    int SectionAt(int index) const;
    Ref<SceneObject> MakeCell(int index);
    void OnCellClicked(Ref<SceneObject> cell, const PointerEvent& event);

    HeaderHandler fillHeader_;
    RowHandler fillRow_;
    RowHandler onClickRow_;
    Qelt::UIEvent::Listener cellListener_;
    std::vector<Section> sections_;
};

}  // namespace UI
