#pragma once

#include "act/data/ActSetData.h"

namespace Qelt::Act {

/// A clipboard of one act, for authoring tools.
class ActDataUtility {
public:
    static void CopyAct(const ActData& actData);
    static bool CanPaste();
    /// Pastes only onto an act of the same kind.
    static void PasteActValues(ActData* actData);
    /// Appends the clipboard's act itself, so a second paste appends the same act again.
    static void PasteActAsNew(Ref<ActSetData> actSetData);
    static void ClearPasteBoard();
};

}  // namespace Qelt::Act
