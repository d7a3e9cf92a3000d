/*
 * Shows one of two reused hands, one for screens and one for the battlefield, and keeps both in a
 * shared state with the drag tween. The methods that show a hand run `Hide` first, so the other
 * hand disappears and an earlier drag stops. The variants for a target and for a drag call the
 * plain `CreateOnUI` and then adjust the hand it returns.
 */
#include "game/tutorial/UITutorialHand.h"

#include "base/Immortal.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/ui/canvas/Canvas.h"
#include "game/tutorial/TutorialPiece.h"
#include "game/tutorial/TutorialPointer.h"

namespace UI {
namespace {

constexpr float kLineMoveSeconds = 2;

struct Hands {
    TutorialPiece onScreen{"TutorHand"};
    TutorialPiece onField{"TutorHand3D"};
    Tween move;
};

Immortal<Hands> gHands;

}  // namespace

Ref<SceneObject> UITutorialHand::CreateOnUI(Ref<SceneObject> target, int sortingOrder) {
    const Ref<SceneObject> hand = CreateOnUI(target->Parent(), target->LocalPosition());
    hand->GetComponent<Canvas>()->sortingOrder = sortingOrder;
    hand->GetComponent<TutorialPointer>()->PointAt(target);
    return hand;
}

Ref<SceneObject> UITutorialHand::CreateOnUI(Ref<SceneObject> parent, Vector3 localPosition) {
    Hide();
    const Ref<SceneObject> hand = gHands->onScreen.ShowBelow(parent, localPosition);
    // The hand is reused and may still have a target from an earlier call. Without this,
    // `TutorialPointer` would pull it back there late in the frame, also during a drag.
    hand->GetComponent<TutorialPointer>()->PointAt(nullptr);
    return hand;
}

Ref<SceneObject> UITutorialHand::CreateOn3D(Ref<SceneObject> parent, Vector3 localPosition) {
    Hide();
    return gHands->onField.ShowBelow(parent, localPosition);
}

Ref<SceneObject> UITutorialHand::CreateOnLineMove(Ref<SceneObject> parent, Vector3 from, Vector3 to, int sortingOrder) {
    const Ref<SceneObject> hand = CreateOnUI(parent, from);
    hand->GetComponent<Canvas>()->sortingOrder = sortingOrder;
    // Keeps the first pose of the tap animation during the drag. The animation restarts when the hand is shown again.
    ClipPlayer& tapping = *hand->GetComponent<ClipPlayer>();
    tapping.Stop();
    tapping.clips.at(0)->Pose(*hand, 0);
    gHands->move = Tween::MoveLocal(hand, to, kLineMoveSeconds).RepeatForever();
    return hand;
}

void UITutorialHand::Hide() {
    gHands->onScreen.Hide();
    gHands->onField.Hide();
    gHands->move.Kill();
}

}  // namespace UI
