/*
 * Looks up a row of the jump table, lets `CheckLevel` decide whether its feature is open, and runs
 * the hook found by the row's target and a hook name. `Jump` passes through the check first,
 * whereas `GetNotify` and a direct call of `ClientJump` skip it. Both kinds of hook end in
 * `RunHook`, which treats an unknown target as nothing to do.
 */
#include "game/progress/ClientJumpMgr.h"

#include "core/log/D.h"
#include "foundation/config/rows/CJumpCfg.h"
#include "ui/tools/UITools.h"

namespace {

constexpr int kHighestOpenLevel = 100;
constexpr const char* kActionHook = "action";
constexpr const char* kNotifyHook = "notify";

}  // namespace

// The hooks of "Hero" and "Shop" do nothing. The tab bar itself opens these pages after `Jump` has returned true.
ClientJumpMgr::ClientJumpMgr() {
    for (const char* target : {"Hero", "Shop"}) jumpDic[target] = {{kActionHook, nullptr}, {kNotifyHook, nullptr}};
}

bool ClientJumpMgr::Jump(int jumpId) {
    const Cfg::G::CJumpCfg& row = *Cfg::C::CJumpCfg::I(jumpId);
    if (!CheckLevel(row)) return false;
    // The result of the hook is not passed on, so `Jump` returns true even for a target without an
    // entry in `jumpDic`.
    ClientJump(row);
    return true;
}

bool ClientJumpMgr::GetNotify(int jumpId) { return RunHook(*Cfg::C::CJumpCfg::I(jumpId), kNotifyHook); }

bool ClientJumpMgr::CheckLevel(const Cfg::G::CJumpCfg& row, bool /*vip*/) {
    if (row.PlayerLevel() < 0) {
        Qelt::D::Error("配置表不允许配置开放等级小于0");
        return false;
    }
    if (row.PlayerLevel() <= kHighestOpenLevel) return true;
    UITools::PopText(row.HintsDesc());
    return false;
}

void ClientJumpMgr::ClientJump(const Cfg::G::CJumpCfg& row) { RunHook(row, kActionHook); }

bool ClientJumpMgr::RunHook(const Cfg::G::CJumpCfg& row, const std::string& hook) {
    const auto target = jumpDic.find(row.JumpTarget());
    // Only the key counts here. The null hooks of "Hero" and "Shop" are found too, so `GetNotify`
    // returns true for them.
    if (target == jumpDic.end() || !target->second.contains(hook)) return false;
    target->second.at(hook)(row);
    return true;
}
