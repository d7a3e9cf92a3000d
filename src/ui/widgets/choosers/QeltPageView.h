#pragma once

#include "ui/widgets/QeltScrollRect.h"

namespace Qelt::UI {

/// Makes the `QeltScrollRect` on its object come to rest on whole pages: the children that its content has in the first
/// frame, each as large as the view.
class QeltPageView final : public UiComponent, public DragHandler {
public:
    static void Describe(Fields& fields);

    Ref<UiRect> content;
    /// May be empty. Its first child is a toggle, which is copied until there is one for each page.
    Ref<SceneObject> toggleList;
    /// How much farther than the finger a drag counts.
    float sensitivity = 0;
    /// Coming to rest takes one second divided by this.
    float smooting = 4;
    Callback<int> OnPageChanged;

    /// At once; there must be such a page, or nothing happens.
    void pageTo(int index);
    void SetPageIndex(int index);
    /// Turns on the toggle of that page.
    void GetIndex(int index);
    void AddToggele();

    void WhenDragBegan(const PointerEvent& event) override;
    void WhenDragEnded(const PointerEvent& event) override;

private:
    struct Snap {
        float target;
        float seconds = 0;
    };

    void FirstFrame() override;
    void EachFrame() override;
    /// A view that was switched off under the finger did not hear the end of that drag.
    void WhenEnabled() override;
    /// Comes to rest on the page that the drag aimed at.
    void Settle();
    float Position() const { return scrollRect_->NormalizedPosition().x; }

    Ref<QeltScrollRect> scrollRect_;
    std::vector<float> pagePositions_;
    int currentPage_ = -1;
    /// The finger that moves the pages: the latest one.
    std::optional<int> dragPointer_;
    float dragStart_ = 0;
    std::optional<Snap> snap_;
};

}  // namespace Qelt::UI
