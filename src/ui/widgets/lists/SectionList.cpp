#include "ui/widgets/lists/SectionList.h"

#include <algorithm>

#include "base/SetIfNew.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "engine/scene/Templates.h"
#include "ui/input/EventTriggerListener.h"

namespace UI {

REGISTER_TYPE(SectionList);

namespace {

constexpr int kHeaderTemplate = 0;
constexpr int kRowTemplate = 1;

void ShowFoldMarks(const SceneObject& header, bool open) {
    if (const Ref<SceneObject> mark = header.Find("Open")) mark->SetActive(open);
    if (const Ref<SceneObject> mark = header.Find("Closed")) mark->SetActive(!open);
}

}  // namespace

void SectionList::Init(CellHandler fill, CellHandler onClick) {
    fill_ = std::move(fill);
    onClick_ = std::move(onClick);
    cellListener_ = Bind(this, &SectionList::OnCellClicked);
    List().Initialize([list = Ref(this)](RecyclingList&, int index) { return list->MakeCell(index); });
}

void SectionList::ShowList(std::string_view counts) {
    ReadCounts(counts);
    Arrange(RecyclingList::Place::Start);
}

bool SectionList::IsOpen(int section) const {
    const auto found = std::ranges::find(sections_, section, &Section::number);
    return found != sections_.end() && found->open;
}

void SectionList::SetOpen(int section, bool open) {
    const auto found = std::ranges::find(sections_, section, &Section::number);
    if (found != sections_.end() && SetIfNew(found->open, open)) Arrange(RecyclingList::Place::Kept);
}

void SectionList::AddCompanions(SceneObject& owner) { owner.GetOrAddComponent<RecyclingList>(); }

RecyclingList& SectionList::List() const { return *Owner().GetComponent<RecyclingList>(); }

void SectionList::ReadCounts(std::string_view counts) {
    sections_.clear();
    if (counts.empty()) return;
    int number = 0;
    int room = kMostRows;
    int refused = 0;
    for (const std::string_view text : Strings::Split(counts, '|')) {
        ++number;
        const std::optional<int> count = Strings::ParseNumber<int>(text);
        if (count == 0) continue;
        if (!count || *count < 0 || *count >= room) {
            ++refused;
            continue;
        }
        room -= *count + 1;
        sections_.push_back({.number = number, .rowCount = *count});
    }
    if (refused > 0) Qelt::D::Error("{0} leaves out {1} section(s) without a usable count", Owner().Path(), refused);
}

void SectionList::Arrange(RecyclingList::Place place) {
    std::vector<RecyclingList::Run> runs;
    int index = 0;
    for (Section& section : sections_) {
        const int shownRows = section.open ? section.rowCount : 0;
        section.headerIndex = index;
        index += 1 + shownRows;
        runs.push_back({1, kHeaderTemplate});
        runs.push_back({shownRows, kRowTemplate});
    }
    List().SetRuns(runs, place);
}

const SectionList::Section& SectionList::SectionAt(int index) const {
    return *std::prev(std::ranges::upper_bound(sections_, index, {}, &Section::headerIndex));
}

Ref<SceneObject> SectionList::MakeCell(int index) {
    const Section section = SectionAt(index);
    const int row = index - section.headerIndex;
    const bool isHeader = row == 0;
    RecyclingList& list = List();
    const Ref<SceneObject> cell =
        list.TakeRow(list.rowTemplates.at(isHeader ? kHeaderTemplate : kRowTemplate)->Owner().Name());

    if (isHeader || onClick_) {
        Qelt::UIEvent& clicks = Qelt::EventTriggerListener::Get(cell)->onClick();
        if (!clicks.Contains(cellListener_)) clicks.Add(cellListener_);
    }
    if (isHeader) {
        ShowFoldMarks(*cell, section.open);
        fill_(cell, StandIn(kRowTemplate), section.number, 1);
    } else {
        fill_(HeaderOf(section), cell, section.number, row);
    }
    return cell;
}

Ref<SceneObject> SectionList::HeaderOf(const Section& section) {
    const Ref<SceneObject> shown = List().ShownRow(section.headerIndex);
    return shown ? shown : StandIn(kHeaderTemplate);
}

Ref<SceneObject> SectionList::StandIn(int rowTemplate) {
    if (!standIns_) {
        standIns_ = SceneObject::Create("StandIns", Owner());
        standIns_->SetActive(false);
        for (const Ref<UiRect>& source : List().rowTemplates) Templates::Copy(source->Owner(), standIns_);
    }
    return standIns_->Child(rowTemplate);
}

void SectionList::OnCellClicked(Ref<SceneObject> cell, const PointerEvent& event) {
    const std::optional<int> index = List().IndexOf(*cell);
    if (event.dragging || !index) return;
    const Section section = SectionAt(*index);
    if (*index == section.headerIndex) return SetOpen(section.number, !section.open);
    onClick_(HeaderOf(section), cell, section.number, *index - section.headerIndex);
}

}  // namespace UI
