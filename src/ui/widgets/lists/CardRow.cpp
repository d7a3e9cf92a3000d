/*
 * Adapts the recycling list on the same object to cards: the list asks for a cell by position, and
 * the stored callback fills a reused row.
 */
#include "ui/widgets/lists/CardRow.h"

#include "engine/ui/controls/RecyclingList.h"

namespace UI {

REGISTER_TYPE(CardRow);

void CardRow::Init(Fill fill) {
    fill_ = std::move(fill);
    List().Initialize([row = Ref(this)](RecyclingList&, int position) { return row->MakeCell(position); });
}

void CardRow::ShowList(int count) { List().SetCount(count, RecyclingList::Place::Kept); }

Ref<SceneObject> CardRow::CellTemplate() const { return List().rowTemplates.at(0)->Owner(); }

void CardRow::AddRequiredComponents(SceneObject& owner) { owner.GetOrAddComponent<RecyclingList>(); }

RecyclingList& CardRow::List() const { return *Owner().GetComponent<RecyclingList>(); }

Ref<SceneObject> CardRow::MakeCell(int position) {
    const Ref<SceneObject> cell = List().TakeRow(CellTemplate()->Name());
    cell->SetName(std::to_string(position));
    // Positions start at 0 and card numbers at 1: position 4 gives a cell named "4" that shows
    // card 5.
    fill_(cell, position + 1);
    return cell;
}

}  // namespace UI
