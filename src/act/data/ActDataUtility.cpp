/*
 * Keeps one copied act for later pasting, either over the values of an act of the same kind or as
 * a new entry of a set.
 */
#include "act/data/ActDataUtility.h"

#include "base/Immortal.h"

namespace Qelt::Act {
namespace {

Immortal<std::shared_ptr<ActData>> gCopiedAct;

}  // namespace

// The clipboard holds its own copy, so later edits to the source do not change it.
void ActDataUtility::CopyAct(const ActData& actData) { *gCopiedAct = std::make_shared<ActData>(actData); }

bool ActDataUtility::CanPaste() { return *gCopiedAct != nullptr; }

void ActDataUtility::PasteActValues(ActData* actData) {
    if (actData && CanPaste() && actData->type == (*gCopiedAct)->type) actData->Set(**gCopiedAct);
}

void ActDataUtility::PasteActAsNew(Ref<ActSetData> actSetData) {
    if (actSetData && CanPaste()) actSetData->AddActData(*gCopiedAct);
}

void ActDataUtility::ClearPasteBoard() { gCopiedAct->reset(); }

}  // namespace Qelt::Act
