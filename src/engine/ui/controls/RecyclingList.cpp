#include "engine/ui/controls/RecyclingList.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/scene/Templates.h"

REGISTER_TYPE(RecyclingList);

void RecyclingList::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("rowTemplates", &RecyclingList::rowTemplates);
    fields.Field("spacing", &RecyclingList::spacing);
}

void RecyclingList::Initialize(RowMaker maker) {
    maker_ = std::move(maker);
    Refill();
}

void RecyclingList::SetCount(int count) {
    count_ = std::max(count, 0);
    UiRect& content = *Area().content;
    content.PlaceFromStart(1, 0, std::max(static_cast<float>(count_) * (RowHeight() + spacing) - spacing, 0.0f));
    content.SetPivot({content.Pivot().x, 1});
    content.SetAnchoredPosition({content.AnchoredPosition().x, 0});
    Area().velocity = {};
    Refill();
}

void RecyclingList::Refill() {
    for (const auto& [index, row] : std::exchange(shown_, {})) Recycle(row);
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
    auto row = std::ranges::find_if(
        rows_, [&](const Row& made) { return !made.inUse && made.object && made.madeFrom == *source; });
    if (row == rows_.end()) {
        const Ref<UiRect> madeFrom = *source;
        const Ref<SceneObject> copy = Templates::Copy(madeFrom->Owner(), Area().content->Owner());
        row = rows_.insert(rows_.end(), {copy, madeFrom});
    }
    row->inUse = true;
    const Ref<SceneObject> object = row->object;
    object->SetActive(true);
    return object;
}

Ref<SceneObject> RecyclingList::ShownRow(int index) const {
    const auto found = shown_.find(index);
    return found == shown_.end() ? nullptr : found->second;
}

void RecyclingList::AddCompanions(SceneObject& owner) {
    UiComponent::AddCompanions(owner);
    owner.GetOrAddComponent<ScrollArea>();
}

void RecyclingList::WhenCreated() {
    for (const Ref<UiRect>& source : rowTemplates) source->Owner().SetActive(false);
}

void RecyclingList::WhenEnabled() { Area().onValueChanged.Add(Bind(this, &RecyclingList::FollowScrolling)); }
void RecyclingList::WhenDisabled() { Area().onValueChanged.Remove(Bind(this, &RecyclingList::FollowScrolling)); }

ScrollArea& RecyclingList::Area() const { return *Owner().GetComponent<ScrollArea>(); }

float RecyclingList::RowHeight() const { return rowTemplates.empty() ? 0 : rowTemplates.front()->Size().y; }

void RecyclingList::ShowRowsInView() {
    const float pitch = RowHeight() + spacing;
    if (!maker_ || pitch <= 0) return;
    const Rect view = Area().View().LocalRect();
    const float scrolled = Area().ContentBounds().YMax() - view.YMax();
    const int first = std::max(Maths::FloorToInt(scrolled / pitch), 0);
    const int end = std::min(Maths::CeilToInt((scrolled + view.height) / pitch), count_);

    for (const auto& [index, row] : std::map(shown_)) {
        if (index >= first && index < end) continue;
        shown_.erase(index);
        Recycle(row);
    }
    for (int index = first; index < std::min(end, count_); ++index) {
        if (!shown_.contains(index)) Show(index);
    }
}

void RecyclingList::Show(int index) {
    Ref<SceneObject> row;
    Guard([&] { row = maker_(*this, index); });
    shown_[index] = row;
    if (!row) return;
    row->GetComponent<UiRect>()->PlaceFromStart(1, static_cast<float>(index) * (RowHeight() + spacing), RowHeight());
}

void RecyclingList::Recycle(const Ref<SceneObject>& object) {
    if (!object) return;
    const auto row = std::ranges::find(rows_, object, &Row::object);
    if (row != rows_.end()) row->inUse = false;
    object->SetActive(false);
}
