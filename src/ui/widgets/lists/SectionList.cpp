/*
 * Shows foldable sections by flattening them into the single index range of a `RecyclingList`.
 * Arrange turns the sections into runs of header and row cells and records where each header
 * lands; MakeCell and OnCellClicked use these positions to get from a cell index back to a section
 * and row. A tap on a header flips its section and arranges everything again. Init must come
 * before ShowList, because filling cells calls the handlers it stores.
 */
#include "ui/widgets/lists/SectionList.h"

#include <algorithm>

#include "ui/input/EventTriggerListener.h"

namespace UI {

REGISTER_TYPE(SectionList);

namespace {

constexpr int kHeaderTemplate = 0;
constexpr int kRowTemplate = 1;

void ShowFoldMarks(const SceneObject& header, bool isOpen) {
    if (const Ref<SceneObject> mark = header.Find("Open")) mark->SetActive(isOpen);
    if (const Ref<SceneObject> mark = header.Find("Closed")) mark->SetActive(!isOpen);
}

}  // namespace

void SectionList::Init(HeaderHandler fillHeader, RowHandler fillRow, RowHandler onClickRow) {
    fillHeader_ = std::move(fillHeader);
    fillRow_ = std::move(fillRow);
    onClickRow_ = std::move(onClickRow);
    cellListener_ = Bind(this, &SectionList::OnCellClicked);
    List().Initialize([list = Ref(this)](RecyclingList&, int index) { return list->MakeCell(index); });
}

void SectionList::ShowList(const std::vector<int>& rowCounts) {
    sections_.clear();
    for (const int count : rowCounts) sections_.push_back({.rowCount = count});
    Arrange(RecyclingList::Place::Start);
}

void SectionList::AddRequiredComponents(SceneObject& owner) { owner.GetOrAddComponent<RecyclingList>(); }

RecyclingList& SectionList::List() const { return *Owner().GetComponent<RecyclingList>(); }

// Must run after every change to `sections_`, since lookups rely on ascending header indices. Open
// sections with 3, 0 and 2 rows get the header indices 0, 4 and 4.
void SectionList::Arrange(RecyclingList::Place place) {
    std::vector<RecyclingList::Run> runs;
    int index = 0;
    for (Section& section : sections_) {
        const int headers = section.rowCount > 0 ? 1 : 0;
        const int rows = section.isOpen ? section.rowCount : 0;
        section.headerIndex = index;
        index += headers + rows;
        runs.push_back({headers, kHeaderTemplate});
        runs.push_back({rows, kRowTemplate});
    }
    List().SetRuns(runs, place);
}

int SectionList::SectionAt(int index) const {
    // Finds the first header after `index`; the number of sections before it is the section's
    // number. If an empty section shares its index with the next one, the later section wins,
    // which is the one shown.
    const auto next = std::ranges::upper_bound(sections_, index, {}, &Section::headerIndex);
    return static_cast<int>(next - sections_.begin());
}

Ref<SceneObject> SectionList::MakeCell(int index) {
    const int number = SectionAt(index);
    const Section section = sections_.at(number - 1);
    const bool isHeader = index == section.headerIndex;
    RecyclingList& list = List();
    const Ref<SceneObject> cell =
        list.TakeRow(list.rowTemplates.at(isHeader ? kHeaderTemplate : kRowTemplate)->Owner().Name());

    // Rows without a click handler get no listener, because OnCellClicked calls `onClickRow_`
    // unchecked.
    if (isHeader || onClickRow_) {
        Qelt::UIEvent& clicks = Qelt::EventTriggerListener::Get(cell)->onClick();
        // A reused cell may already have the listener. A second one would fold and unfold the
        // section in one tap.
        if (!clicks.Contains(cellListener_)) clicks.Add(cellListener_);
    }
    if (isHeader) {
        ShowFoldMarks(*cell, section.isOpen);
        fillHeader_(cell, number);
    } else {
        fillRow_(cell, number, index - section.headerIndex);
    }
    return cell;
}

void SectionList::OnCellClicked(Ref<SceneObject> cell, const PointerEvent& event) {
    const std::optional<int> index = List().IndexOf(*cell);
    // The end of a drag is not a tap, and a cell without an index belongs to no section.
    if (event.dragging || !index) return;
    const int number = SectionAt(*index);
    Section& section = sections_.at(number - 1);
    if (*index != section.headerIndex) return onClickRow_(cell, number, *index - section.headerIndex);
    section.isOpen = !section.isOpen;
    Arrange(RecyclingList::Place::Kept);
}

}  // namespace UI
