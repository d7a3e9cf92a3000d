#pragma once

#include <map>
#include <string>

#include "engine/object/Callback.h"
#include "foundation/singletons/Ins.h"

namespace Cfg::G {
struct CJumpCfg;
}

/// The gate before the features that a row of the jump table names.
class ClientJumpMgr : public THelper::Ins<ClientJumpMgr> {
public:
    using JumpDelegate = Callback<const Cfg::G::CJumpCfg&>;

    ClientJumpMgr();

    /// Whether the feature may be opened; if so, its "action" has run.
    bool Jump(int jumpId);
    /// Runs the feature's "notify"; false if it has none.
    bool GetNotify(int jumpId);

    /// The row is held against a fixed level of 100, not against the player's. A refusal shows the row's hint.
    bool CheckLevel(const Cfg::G::CJumpCfg& row, bool vip = false);
    bool CheckJump(const Cfg::G::CJumpCfg& row) { return CheckLevel(row); }
    void ClientJump(const Cfg::G::CJumpCfg& row);

    /// By the row's `JumpTarget`, then by the hook's name.
    std::map<std::string, std::map<std::string, JumpDelegate>> jumpDic;

private:
    bool RunHook(const Cfg::G::CJumpCfg& row, const std::string& hook);
};
