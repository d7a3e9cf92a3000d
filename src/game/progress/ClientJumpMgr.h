#pragma once

#include <map>
#include <string>

#include "engine/object/Callback.h"
#include "foundation/singletons/Ins.h"

namespace Cfg::G {
struct CJumpCfg;
}

/// Checks whether a feature in the jump table is available, and calls the feature's hooks in `jumpDic`.
class ClientJumpMgr : public THelper::Ins<ClientJumpMgr> {
public:
    using JumpDelegate = Callback<const Cfg::G::CJumpCfg&>;

    ClientJumpMgr();

    /// Runs the feature's "action" hook. If `CheckLevel` returns false, returns false without running the hook.
    bool Jump(int jumpId);
    /// Runs the feature's "notify" hook. Returns false if there is none.
    bool GetNotify(int jumpId);

    /// Returns false if the row's `PlayerLevel` is above 100, and shows the row's hint. Also returns false, and logs an
    /// error, if `PlayerLevel` is negative. The player's own level is not checked.
    bool CheckLevel(const Cfg::G::CJumpCfg& row, bool vip = false);
    bool CheckJump(const Cfg::G::CJumpCfg& row) { return CheckLevel(row); }
    void ClientJump(const Cfg::G::CJumpCfg& row);

    /// Keyed by the row's `JumpTarget`, then by the hook's name.
    std::map<std::string, std::map<std::string, JumpDelegate>> jumpDic;

private:
    bool RunHook(const Cfg::G::CJumpCfg& row, const std::string& hook);
};
