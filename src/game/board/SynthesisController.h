#pragma once

#include "engine/maths/Vector2.h"
#include "engine/object/Ref.h"
#include "game/armies/FormationGameData.h"
#include "net/events/TEventType.h"

class EventArgs;
class SceneObject;
struct Gesture;

/// Lets the player move armies on the board, between the events `OpenSyntheseTouch` and `CloseSynTheseTouch`. A touch
/// of the first finger lifts an army, and a drag moves it. If the player drops the army on a free cell or on the
/// barracks panel, which shows the bag, the army moves there. If the player drops it on another army, the two armies
/// merge if they are equal and may merge, otherwise they swap cells. Anywhere else, the army returns to its cell.
///
/// Notifies the barracks panel by `FormationDragUI`, `FormationDragEndUI` and `FormationToBag`. The panel reports by
/// `UIUpdateFormation` whether the finger is over the board.
class SynthesisController : public Object {
public:
    using Cell = Game::Data::FormationGameData::Cell;

    SynthesisController();
    void Dispose();

    /// Returns the nearest object with a collider at a screen point of the main camera, or null. Considers only the
    /// layers in `layerMask`.
    static Ref<SceneObject> PickObject(Vector2 point, int layerMask);
    /// The cell whose number is the object's name. Null if there is no such cell.
    static Cell PickFormation(Ref<SceneObject> object);
    /// The front UI object under the mouse, or null.
    static Ref<SceneObject> ClickObject();

    bool IsPickObject() const { return picked_ != nullptr; }

    bool IsCanTouch = false;

private:
    void Listen(TEventType event, void (SynthesisController::*handler)(const Gesture&));

    void OnOpenSyntheseTouch() { IsCanTouch = true; }
    void OnCloseSynTheseTouch();
    void OnUpdataUIToForm(EventArgs& args);
    void OnClickDown(const Gesture& gesture);
    void OnClickUp(const Gesture& gesture);
    void OnDragStart(const Gesture& gesture);
    void OnDrag(const Gesture& gesture);
    void OnDragEnd(const Gesture& gesture);

    static bool CheckNextUnlock(Vector2 point);
    static void DropAt(const Cell& army, Vector2 point);
    static void DropIntoBag(const Cell& army);
    static void Synthesis(const Cell& army, const Cell& target);
    static void Swap(const Cell& army, const Cell& target);

    /// Moves the lifted army back to its cell and clears `picked_`.
    void PutBack();
    /// Calls `PutBack` and notifies the barracks panel.
    void Reset();

    /// The lifted army, from the touch until it is dropped.
    Cell picked_;
    /// Whether this touch became a drag of an army. `OnClickUp` then does nothing.
    bool isDragSucceed_ = false;
};
