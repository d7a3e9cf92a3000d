/*
 * Shows a tip over a canvas and can lift one object of the screen into it. `Show` saves the
 * object's parent, sibling index and anchored position before it moves the object, and `Close`
 * uses them to put it back. The shared state has room for one saved place, so `Show` starts with
 * `Close`.
 */
#include "game/tutorial/UITutorialTip.h"

#include "base/Immortal.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/graphics/Text.h"
#include "game/tutorial/TutorialPiece.h"
#include "game/tutorial/TutorialPointer.h"

namespace UI {
namespace {

struct TipState {
    TutorialPiece tip{"TutorTip"};
    // The highlighted object, and its original place.
    Ref<SceneObject> highlightChild;
    Ref<SceneObject> highlightParent;
    int siblingIndex = 0;
    Vector2 anchoredPosition;
};
Immortal<TipState> gTip;

}  // namespace

Ref<SceneObject> UITutorialTip::Show(Ref<SceneObject> parentCanvas, const std::string& content,
                                     Ref<SceneObject> highlightGo, int orderInLayer) {
    Close();
    TipState& state = *gTip;
    const Ref<SceneObject> tip = state.tip.ShowBelow(parentCanvas, Vector3::Zero());
    tip->GetComponent<UiRect>()->StretchOverParent();
    tip->GetComponent<Canvas>()->sortingOrder = orderInLayer;
    tip->Find("Tip/Text")->GetComponent<Text>()->SetText(content);
    tip->Find("Light")->SetActive(static_cast<bool>(highlightGo));

    if (highlightGo) {
        state.highlightChild = highlightGo;
        state.highlightParent = highlightGo->Parent();
        state.siblingIndex = highlightGo->SiblingIndex();
        state.anchoredPosition = highlightGo->GetComponent<UiRect>()->AnchoredPosition();
        highlightGo->SetParent(tip, Keep::World);
    }
    for (const char* part : {"Light", "Tip"}) tip->Find(part)->GetComponent<TutorialPointer>()->PointAt(highlightGo);
    return tip;
}

void UITutorialTip::Close() {
    TipState& state = *gTip;
    state.tip.Hide();
    // Empties the saved reference, so a second `Close` finds null and moves nothing.
    const Ref<SceneObject> child = std::exchange(state.highlightChild, nullptr);
    if (!child || !state.highlightParent) return;
    child->SetParent(state.highlightParent, Keep::World);
    // The index and the anchored position were read under the old parent, so they are restored
    // only when the object is below it again.
    child->SetSiblingIndex(state.siblingIndex);
    child->GetComponent<UiRect>()->SetAnchoredPosition(state.anchoredPosition);
}

}  // namespace UI
