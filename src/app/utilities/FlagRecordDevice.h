#pragma once

#include <map>

#include "foundation/singletons/Ins.h"

namespace Wn3 {

/// Numbered flags that are kept until the program ends.
class FlagRecordDevice : public THelper::Ins<FlagRecordDevice> {
public:
    void SetFlag(int flagId, bool value) { flags_[flagId] = value; }
    /// Returns false if the flag was never set.
    bool GetFlag(int flagId) const { return flags_.contains(flagId) && flags_.at(flagId); }

    /// Does nothing: the flags are not stored.
    void LoadRecord() {}
    void WriteRecord() {}

private:
    std::map<int, bool> flags_;
};

}  // namespace Wn3
