#pragma once

#include "act/data/ActSetData.h"

namespace Qelt::Act {

/// A clipboard for one act.
class ActDataUtility {
public:
    static void CopyAct(const ActData& actData);
    static bool CanPaste();
    /// Does nothing if the copied act is of another kind.
    static void PasteActValues(ActData* actData);
    /// Adds the copied act to the set. Does not copy it again, so a second call adds the same object.
    static void PasteActAsNew(Ref<ActSetData> actSetData);
    static void ClearPasteBoard();
};

}  // namespace Qelt::Act
