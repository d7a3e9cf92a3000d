#pragma once

#include <memory>
#include <vector>

#include "game/screens/View.h"

class EventArgs;
class TBaseArmyFormation;
class Task;
struct PointerEvent;

namespace UI {

/// The drawer with the bag's armies as cards. A card is dragged from it onto the board, and an army from the board into
/// it: over the board the finger carries soldiers, over the drawer a card.
class Barracks final : public Object {
public:
    explicit Barracks(const View& screen);
    ~Barracks() override;

    bool IsOpen() const { return drawer_->IsActiveItself(); }
    /// While the drawer is open, armies on the board can be dragged.
    void Open();
    /// A card that is being dragged goes back.
    void Close();

    void DoTutorComposeSolider();

private:
    using Army = std::shared_ptr<TBaseArmyFormation>;

    void RefreshList();
    void FormationCallBack(Ref<SceneObject> cell, int index);
    void UpdateFormationBag(EventArgs& args);
    void MergeAllBagFormation();
    void MergeAll();

    // A card of the bag.
    void FormationBagDragStart(Ref<SceneObject> cell, const PointerEvent& event);
    void FormationBagDrag(Ref<SceneObject> cell, const PointerEvent& event);
    void FormationBagDragEnd(Ref<SceneObject> cell, const PointerEvent& event);
    void CarrySoldiersTo(Vector2 finger);
    Task ShowSoldiers();
    void DropOn(int armyId, int posId);
    void LetGoOfCard();

    // An army of the board.
    void UpdateFormationDragUI(EventArgs& args);
    void UpdateFormationDragEndUI() { badge_.Hide(); }

    /// Makes the card that follows the finger, if there is none.
    void CarryCardTo(Vector2 finger, int armyId);

    View screen_;
    View drawer_;
    View badge_;
    /// The entries that the row shows.
    std::vector<Army> armies_;
    /// While the row is filled after a merge: the entries that came of it.
    std::vector<Army> justMerged_;

    /// 0 unless a card of the bag is being dragged.
    int draggedArmyId_ = 0;
    View cloneObj_;
    /// The dragged card's soldiers, once it has been over the board.
    Army ghost_;
};

}  // namespace UI
