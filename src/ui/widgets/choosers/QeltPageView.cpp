#include "ui/widgets/choosers/QeltPageView.h"

#include <algorithm>

#include "base/SetIfNew.h"
#include "engine/loop/Time.h"
#include "engine/scene/Templates.h"
#include "engine/ui/controls/Toggle.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltPageView);

void QeltPageView::Describe(Fields& fields) {
    fields.Field("content", &QeltPageView::content);
    fields.Field("toggleList", &QeltPageView::toggleList);
    fields.Field("sensitivity", &QeltPageView::sensitivity);
    fields.Field("smooting", &QeltPageView::smooting);
    fields.Operation("pageTo", &QeltPageView::pageTo);
}

void QeltPageView::FirstFrame() {
    scrollRect_ = Owner().GetComponent<QeltScrollRect>();
    const int pages = content->Owner().ChildCount();
    content->SetSize(0, GetRect().Size().x * static_cast<float>(pages));
    content->SetSize(1, GetRect().Size().y);
    for (int page = 0; page < pages; ++page) {
        pagePositions_.push_back(static_cast<float>(page) / static_cast<float>(std::max(pages - 1, 1)));
        if (toggleList && toggleList->ChildCount() <= page) AddToggele();
    }
}

void QeltPageView::EachFrame() {
    if (!snap_) return;
    snap_->seconds += Time::Delta();
    const float share = snap_->seconds * smooting;
    scrollRect_->SetNormalizedPosition(0, Maths::Lerp(Position(), snap_->target, share));
    if (share >= 1) snap_.reset();
}

void QeltPageView::pageTo(int index) {
    if (index < 0 || index >= std::ssize(pagePositions_)) return;
    snap_.reset();
    scrollRect_->SetNormalizedPosition(0, pagePositions_[index]);
    SetPageIndex(index);
    GetIndex(index);
}

void QeltPageView::SetPageIndex(int index) {
    if (SetIfNew(currentPage_, index)) OnPageChanged(index);
}

void QeltPageView::GetIndex(int index) {
    if (!toggleList || index < 0 || index >= toggleList->ChildCount()) return;
    toggleList->Child(index).GetComponent<Toggle>()->SetOn(true);
}

void QeltPageView::AddToggele() {
    if (!toggleList || toggleList->ChildCount() == 0) return;
    // The new toggle joins the toggle group, and this can switch the first toggle off. Save the state of the first
    // toggle and restore it afterwards.
    const Ref<Toggle> first = toggleList->Child(0).GetComponent<Toggle>();
    const bool wasOn = first->IsOn();
    const Ref<Toggle> added = Templates::Copy(first->Owner(), toggleList)->GetComponent<Toggle>();
    first->SetOn(wasOn);
    added->SetOn(false);
}

void QeltPageView::WhenDragBegan(const PointerEvent& event) {
    dragPointer_ = event.pointerId;
    snap_.reset();
    if (scrollRect_) dragStart_ = Position();
}

void QeltPageView::WhenDragEnded(const PointerEvent& event) {
    if (dragPointer_ != event.pointerId) return;
    dragPointer_.reset();
    SnapToPage();
}

void QeltPageView::WhenEnabled() {
    if (std::exchange(dragPointer_, std::nullopt)) SnapToPage();
}

void QeltPageView::SnapToPage() {
    if (pagePositions_.empty()) return;
    const float aim = Maths::Clamp01(Position() + (Position() - dragStart_) * sensitivity);
    const auto nearest = std::ranges::min_element(pagePositions_, {}, [&](float page) { return std::abs(page - aim); });
    const int index = static_cast<int>(nearest - pagePositions_.begin());
    snap_ = Snap{*nearest};
    SetPageIndex(index);
    GetIndex(index);
}

}  // namespace Qelt::UI
