#pragma once

#include "engine/ui/controls/RecyclingList.h"
#include "ui/input/UIEvent.h"

namespace UI {

/// A list of two levels: sections of rows, each under a header that closes and opens it at a tap. In a template it
/// joins a RecyclingList whose row templates are the header and the row, in this order:
///
///     "RecyclingList": {"rowTemplates": ["Viewport/Content/Header", "Viewport/Content/Row"], "spacing": 12},
///     "SectionList": {}
///
/// A header's children "Open" and "Closed", if it has them, are shown accordingly.
class SectionList final : public Component {
public:
    /// The header, the row, and the numbers of the section and of the row within it, both from 1. Neither object is
    /// ever missing: one that is not in view is replaced by a copy that is never seen, and a header is filled as if for
    /// its first row.
    using CellHandler = Callback<Ref<SceneObject>, Ref<SceneObject>, int, int>;

    /// No list is longer, headers included.
    static constexpr int kMostRows = 1'000'000;

    /// `onClick` hears the taps on rows, and no drags.
    void Init(CellHandler fill, CellHandler onClick = nullptr);
    /// `counts` has the number of rows of each section: "6|1|3". A section without rows is not shown, and neither is
    /// one whose count cannot be read, which is logged. All sections are open, and the list is at its top.
    void ShowList(std::string_view counts);

    /// Sections count from 1; one that does not exist is neither open nor opened.
    bool IsOpen(int section) const;
    void SetOpen(int section, bool open);

    void AddCompanions(SceneObject& owner) override;

private:
    struct Section {
        int number = 0;
        int rowCount = 0;
        bool open = true;
        /// In the recycling list.
        int headerIndex = 0;
    };

    RecyclingList& List() const;
    void ReadCounts(std::string_view counts);
    void Arrange(RecyclingList::Place place);
    const Section& SectionAt(int index) const;
    Ref<SceneObject> MakeCell(int index);
    Ref<SceneObject> HeaderOf(const Section& section);
    Ref<SceneObject> StandIn(int rowTemplate);
    void OnCellClicked(Ref<SceneObject> cell, const PointerEvent& event);

    CellHandler fill_;
    CellHandler onClick_;
    Qelt::UIEvent::Listener cellListener_;
    /// Only those with rows.
    std::vector<Section> sections_;
    /// Inactive; holds a copy of each template, in their order.
    Ref<SceneObject> standIns_;
};

}  // namespace UI
