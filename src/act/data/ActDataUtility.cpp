#include "act/data/ActDataUtility.h"

#include "base/Immortal.h"

namespace Qelt::Act {
namespace {

Immortal<std::shared_ptr<ActData>> CopiedAct;

}  // namespace

void ActDataUtility::CopyAct(const ActData& actData) { CopiedAct() = std::make_shared<ActData>(actData); }

bool ActDataUtility::CanPaste() { return CopiedAct() != nullptr; }

void ActDataUtility::PasteActValues(ActData* actData) {
    if (actData && CanPaste() && actData->type == CopiedAct()->type) actData->Set(*CopiedAct());
}

void ActDataUtility::PasteActAsNew(Ref<ActSetData> actSetData) {
    if (actSetData && CanPaste()) actSetData->AddActData(CopiedAct());
}

void ActDataUtility::ClearPasteBoard() { CopiedAct().reset(); }

}  // namespace Qelt::Act
