#pragma once

#include "engine/maths/Vector2.h"
#include "engine/object/Ref.h"
#include "game/armies/FormationGameData.h"
#include "net/events/TEventType.h"

class EventArgs;
class SceneObject;
struct Gesture;

/// The first finger on the board, between `OpenSyntheseTouch` and `CloseSynTheseTouch`. A touch lifts an army, a drag
/// carries it, and where it is dropped decides: onto a free cell it moves, onto its equal it merges, onto another army
/// the two change places, and onto the barracks it goes into the bag. However a touch ends, the army then stands on a
/// cell or is in the bag.
///
/// The barracks are told by `FormationDragUI`, `FormationDragEndUI` and `FormationToBag`, and answer by
/// `UIUpdateFormation` whether the finger is over the board.
class SynthesisController : public Object {
public:
    using Cell = Game::Data::FormationGameData::Cell;

    SynthesisController();
    void Dispose();

    /// What the main camera sees at a screen point on these layers.
    static Ref<SceneObject> PickObject(Vector2 point, int layerMask);
    /// The cell whose number is the object's name; null for any other object.
    static Cell PickFormation(Ref<SceneObject> object);
    /// The part of the user interface under the mouse.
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

    /// Puts the picked army back on its cell and lets go of it.
    void PutBack();
    /// As `PutBack`, and tells the barracks.
    void Reset();

    /// The army under the finger, from the touch until it is dropped.
    Cell picked_;
    /// Whether the touch has carried an army, so that all is done when the finger is lifted.
    bool isDragSucceed_ = false;
};
