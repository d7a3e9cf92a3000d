#pragma once

#include <map>

#include "foundation/singletons/Ins.h"

namespace Wn3 {

/// Numbered flags that last as long as the process.
class FlagRecordDevice : public THelper::Ins<FlagRecordDevice> {
public:
    void SetFlag(int flagId, bool value) { flags_[flagId] = value; }
    /// False for one that was never set.
    bool GetFlag(int flagId) const { return flags_.contains(flagId) && flags_.at(flagId); }

    /// Does nothing: not even the flags from 10000 on, which count as the record, are stored.
    void LoadRecord() {}
    /// Does nothing, like `LoadRecord`.
    void WriteRecord() {}

private:
    std::map<int, bool> flags_;
};

}  // namespace Wn3
