#pragma once

#include <memory>
#include <vector>

#include "game/screens/View.h"

class EventArgs;
class TBaseArmyFormation;
class Task;
struct PointerEvent;

namespace UI {

/// A drawer on the battle screen that shows the armies of the bag as cards. The player drags cards onto the board, and
/// armies from the board into the drawer. The dragged army appears as soldiers over the board, and as a card over the
/// drawer.
class Barracks final : public Object {
public:
    explicit Barracks(const View& screen);
    ~Barracks() override;

    bool IsOpen() const { return drawer_->IsActiveItself(); }
    /// While the drawer is open, armies on the board can be dragged.
    void Open();
    /// Also cancels the drag of a card.
    void Close();

    void DoTutorComposeSolider();

private:
    using Army = std::shared_ptr<TBaseArmyFormation>;

    void RefreshList();
    void FormationCallBack(Ref<SceneObject> cell, int index);
    void UpdateFormationBag(EventArgs& args);
    void MergeAllBagFormation();
    void MergeAll();

    // The drag of a card from the bag.

    void FormationBagDragStart(Ref<SceneObject> cell, const PointerEvent& event);
    void FormationBagDrag(Ref<SceneObject> cell, const PointerEvent& event);
    void FormationBagDragEnd(Ref<SceneObject> cell, const PointerEvent& event);
    void DragSoldiersTo(Vector2 finger);
    Task ShowSoldiers();
    void DropOn(int armyId, int posId);
    void CancelCardDrag();

    // The drag of an army from the board.

    void UpdateFormationDragUI(EventArgs& args);
    void UpdateFormationDragEndUI() { badge_.Hide(); }

    /// Moves the dragged card to the finger, and creates it if necessary.
    void DragCardTo(Vector2 finger, int armyId);

    View screen_;
    View drawer_;
    View badge_;
    std::vector<Army> armies_;
    /// The armies created by a merge, set only while `RefreshList` fills the cards after the merge. Their cards get an
    /// effect.
    std::vector<Army> justMerged_;

    /// 0 unless the player drags a card from the bag.
    int draggedArmyId_ = 0;
    View cloneObj_;
    /// The soldiers of the dragged card. Null before the card first leaves the drawer.
    Army draggedSoldiers_;
};

}  // namespace UI
