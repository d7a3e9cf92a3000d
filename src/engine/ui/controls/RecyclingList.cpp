/*
 * Shows a long list with few scene objects by reusing the rows that have left the view. `SetRuns`
 * converts the runs to `stretches_`, resizes the content and calls `Refill`, while scrolling
 * arrives through the area's `onValueChanged`. Both paths lead to `ShowRowsInView`, which releases
 * rows outside the visible range and calls `Show` for the missing ones. `Show` sets `filling_`
 * while `maker_` runs, so that `TakeRow` knows which index the row is for, and then places the
 * returned row.
 */
#include "engine/ui/controls/RecyclingList.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "engine/scene/Templates.h"

REGISTER_TYPE(RecyclingList);

void RecyclingList::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("rowTemplates", &RecyclingList::rowTemplates);
    fields.Field("spacing", &RecyclingList::spacing);
    fields.Field("padding", &RecyclingList::padding);
}

void RecyclingList::Initialize(RowMaker maker) {
    maker_ = std::move(maker);
    Refill();
}

void RecyclingList::SetCount(int count, Place place) {
    const Run run{.count = count};
    SetRuns({&run, 1}, place);
}

void RecyclingList::SetRuns(std::span<const Run> runs, Place place) {
    stretches_.clear();
    double offset = padding;
    for (const Run& run : runs) {
        if (run.count <= 0) continue;
        // Rows start at least one unit apart. Otherwise, the number of visible rows would have no limit.
        const float rowLength = std::max(rowTemplates.at(run.rowTemplate)->Size()[Axis()], 1 - std::min(spacing, 0.0f));
        // `Count()` is still the end of the previous stretch here, so the indices continue without
        // a gap.
        stretches_.push_back({Count(), Count() + run.count, offset, rowLength});
        offset += run.count * static_cast<double>(rowLength + spacing);
    }
    // Removes the spacing that the loop added after the last row. With padding 10, spacing 5 and
    // three rows of 40, `offset` ends at 145 and the length is 150.
    const double length = stretches_.empty() ? 0 : offset - spacing + padding;
    if (place == Place::Start) Area().velocity = {};
    // `Scrolled()` is evaluated before the content changes, so it returns the old position.
    ResizeContent(static_cast<float>(length), place == Place::Kept ? Scrolled() : 0);
    Refill();
}

void RecyclingList::Refill() {
    // If `maker_` is running, `ShowRowsInView` returns at once, and the outer call sees this flag
    // and starts again.
    refillPending_ = true;
    ShowRowsInView();
}

Ref<SceneObject> RecyclingList::TakeRow(std::string_view templateName) {
    const auto source = std::ranges::find_if(rowTemplates, [&](const Ref<UiRect>& candidate) {
        return candidate && candidate->Owner().Name() == templateName;
    });
    if (source == rowTemplates.end()) {
        Log::Error(Format("{0} has no row template \"{1}\"", Owner().Path(), templateName));
        return nullptr;
    }
    const Ref<UiRect> madeFrom = *source;
    const auto isFree = [&](const Row& row) { return !row.inUse && row.object && row.madeFrom == madeFrom; };
    // Prefers the object that last showed this index, so that a refill does not swap objects
    // between rows. Otherwise, any free copy of the same template will do, and a new copy is the
    // last resort.
    auto row = std::ranges::find_if(rows_, [&](const Row& made) { return made.index == filling_ && isFree(made); });
    if (row == rows_.end()) row = std::ranges::find_if(rows_, isFree);
    if (row == rows_.end()) {
        const Ref<SceneObject> copy = Templates::Copy(madeFrom->Owner(), Area().content->Owner());
        row = rows_.insert(rows_.end(), {copy, madeFrom});
    }
    row->index = filling_;
    row->inUse = true;
    const Ref<SceneObject> object = row->object;
    object->SetActive(true);
    return object;
}

Ref<SceneObject> RecyclingList::ShownRow(int index) const {
    // A released row keeps its last index, so the index alone does not prove that the row is
    // visible.
    const auto row = std::ranges::find_if(rows_, [&](const Row& made) { return made.inUse && made.index == index; });
    return row == rows_.end() ? nullptr : row->object;
}

std::optional<int> RecyclingList::IndexOf(const SceneObject& object) const {
    for (const Row& row : rows_) {
        if (row.inUse && row.object.Get() == &object) return row.index;
    }
    return std::nullopt;
}

void RecyclingList::AddRequiredComponents(SceneObject& owner) {
    UiComponent::AddRequiredComponents(owner);
    owner.GetOrAddComponent<ScrollArea>();
}

bool RecyclingList::ClaimsDrag(const PointerEvent& event) {
    const Vector2 way = event.position - event.pressPosition;
    // Do not claim drags of the scroll bar, which is outside the content.
    return event.dragged->IsWithin(Area().content->Owner()) && std::abs(way[Axis()]) > std::abs(way[1 - Axis()]);
}

void RecyclingList::WhenCreated() {
    for (const Ref<UiRect>& source : rowTemplates) source->Owner().SetActive(false);
}

// The area reports changes of its view as well as of its content, so rows are also added when the
// view grows.
void RecyclingList::WhenEnabled() { Area().onValueChanged.Add(Bind(this, &RecyclingList::FollowScrolling)); }
void RecyclingList::WhenDisabled() { Area().onValueChanged.Remove(Bind(this, &RecyclingList::FollowScrolling)); }

ScrollArea& RecyclingList::Area() const { return *Owner().GetComponent<ScrollArea>(); }

float RecyclingList::Scrolled() const {
    const Rect view = Area().View().LocalRect();
    const Rect content = Area().ContentBounds();
    // The y axis points up, so the vertical distance is measured between the top edges. The result
    // is negative while the content is pulled beyond its start.
    return Axis() == 1 ? content.YMax() - view.YMax() : view.Min().x - content.Min().x;
}

void RecyclingList::ResizeContent(float length, float scrolled) {
    const int axis = Axis();
    UiRect& content = *Area().content;
    Vector2 pivot = content.Pivot();
    // Puts the pivot at the start: 1 is the top and 0 is the left. `ContentBounds` extends short
    // content away from the pivot, so a short list stays at the start of the view.
    pivot[axis] = static_cast<float>(axis);
    content.SetPivot(pivot);
    const float hidden = std::max(length - Area().View().Size()[axis], 0.0f);
    // With a length of 150 and a view of 100, a position of 80 is limited to 50.
    content.PlaceFromStart(axis, -std::clamp(scrolled, 0.0f, hidden), length);
}

int RecyclingList::IndexAt(double offset) const {
    const auto after = std::ranges::upper_bound(stretches_, offset, {}, &Stretch::offset);
    if (after == stretches_.begin()) return 0;
    const Stretch& stretch = *std::prev(after);
    const double passed = (offset - stretch.offset) / (stretch.rowLength + spacing);
    // The limit covers offsets beyond the stretch's last row and applies before the conversion to
    // `int`.
    return static_cast<int>(std::min<double>(stretch.first + passed, stretch.end - 1));
}

void RecyclingList::ShowRowsInView() {
    if (!maker_ || filling_ != kNoIndex) return;
    const float scrolled = Scrolled();
    const int first = Count() == 0 ? 0 : IndexAt(scrolled);
    const int end = Count() == 0 ? 0 : IndexAt(scrolled + Area().View().Size()[Axis()]) + 1;
    // Cleared before the rows are made, so that a `Refill` from `maker_` can be noticed below.
    const bool refill = std::exchange(refillPending_, false);
    if (!refill && first == firstShown_ && end == endShown_) return;

    for (Row& row : rows_) {
        if (refill || row.index < first || row.index >= end) row.inUse = false;
    }
    for (int index = first; index < end && !refillPending_; ++index) {
        // If rows 3 to 7 were shown and 5 to 9 are now in view, only 8 and 9 are made.
        if (refill || index < firstShown_ || index >= endShown_) Show(index);
    }
    firstShown_ = first;
    endShown_ = end;
    if (refillPending_) return ShowRowsInView();

    // Deactivates unused rows last, so that a row that is reused in this call stays active.
    for (size_t at = 0; at < rows_.size(); ++at) {
        if (!rows_[at].inUse && rows_[at].object) rows_[at].object->SetActive(false);
    }
}

void RecyclingList::Show(int index) {
    // Finds the first stretch that ends after `index`. It is copied because `maker_` may call
    // `SetRuns`, which replaces `stretches_`.
    const Stretch stretch = *std::ranges::upper_bound(stretches_, index, {}, &Stretch::end);
    const double offset = stretch.offset + (index - stretch.first) * static_cast<double>(stretch.rowLength + spacing);
    filling_ = index;
    Ref<SceneObject> made;
    Guard([&] { made = maker_(*this, index); });
    // Must be reset even if `maker_` fails, because `ShowRowsInView` does nothing while an index
    // is set.
    filling_ = kNoIndex;
    // If `maker_` has taken rows but not returned them, for example because of an exception, release these rows.
    for (Row& row : rows_) {
        if (row.index == index && row.object != made) row.inUse = false;
    }
    if (made) made->GetComponent<UiRect>()->PlaceFromStart(Axis(), static_cast<float>(offset), stretch.rowLength);
}
