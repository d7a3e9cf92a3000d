#pragma once

#include "ui/widgets/QeltScrollRect.h"

namespace Qelt::UI {

/// Makes the `QeltScrollRect` on its object stop at whole pages. The pages are the children that `content` has in the
/// first frame; each page must be as large as the view.
class QeltPageView final : public UiComponent, public DragHandler {
public:
    static void Describe(Fields& fields);

    Ref<UiRect> content;
    /// May be null. The first child must be a toggle. The view copies this toggle until each page has one.
    Ref<SceneObject> toggleList;
    /// After a drag, the view chooses the page as if the drag had been (1 + `sensitivity`) times as long.
    float sensitivity = 0;
    /// The animation to the nearest page takes 1 / `smooting` seconds.
    float smooting = 4;
    Callback<int> OnPageChanged;

    /// Moves to the page without an animation. Does nothing if the page does not exist.
    void pageTo(int index);
    void SetPageIndex(int index);
    /// Switches on the toggle of the page.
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
    /// Ends a drag during which the view was disabled, because a disabled view does not receive the end of the drag.
    void WhenEnabled() override;
    /// Ends a drag: chooses a page and starts the animation to the page.
    void SnapToPage();
    float Position() const { return scrollRect_->NormalizedPosition().x; }

    Ref<QeltScrollRect> scrollRect_;
    std::vector<float> pagePositions_;
    int currentPage_ = -1;
    /// The finger that drags the pages. A later finger replaces an earlier one.
    std::optional<int> dragPointer_;
    float dragStart_ = 0;
    std::optional<Snap> snap_;
};

}  // namespace Qelt::UI
