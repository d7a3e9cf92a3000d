#include "act/running/ActMgr.h"

#include "act/kinds/ActKind.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "core/log/D.h"
#include "engine/loop/Time.h"

// This file runs the sets. ActMgrLoading.cpp loads them.

namespace Qelt::Act {
namespace {

/// The running sets. Acts can start and cancel sets during an update. Therefore a removed set leaves a null entry,
/// which an update erases later, and new sets wait in `pending`.
struct RunningSets {
    std::vector<std::shared_ptr<ActSet>> pending;
    /// The key is the set's cookie (see `ActMgr`).
    OrderedMap<std::string, std::shared_ptr<ActSet>> main;
    /// Sets that were removed from `main` because they were cancelled or because `ShouldEnded` returned true. A new set
    /// can then use the same key.
    std::vector<std::shared_ptr<ActSet>> independent;
    bool isUpdating = false;

    void UpdateIndependent(const TimeDeltaInfo& step) {
        for (size_t index = independent.size(); index-- > 0;) {
            const std::shared_ptr<ActSet> set = independent[index];
            if (!set) continue;
            if (set->ShouldEnded())
                independent[index].reset();
            else
                set->Update(step);
        }
        std::erase(independent, nullptr);
    }

    void UpdateMain(const TimeDeltaInfo& step) {
        std::vector<std::string> freeCookies;
        for (auto& [cookie, entry] : main) {
            // `UpdateIndependent` removes the set in the next frame, unless an event starts an act before then.
            if (entry && entry->ShouldEnded()) independent.push_back(std::move(entry));
            if (const std::shared_ptr<ActSet> set = entry) set->Update(step);
            if (!entry) freeCookies.push_back(cookie);
        }
        for (const std::string& cookie : freeCookies) main.Remove(cookie);

        for (const std::shared_ptr<ActSet>& set : std::exchange(pending, {})) {
            ActMgr::CancelActSet(set->Cookie);
            main[set->Cookie] = set;
        }
    }
};

Immortal<RunningSets> gDrivenSets;

}  // namespace

void ActMgr::Update() {
    RunningSets& sets = *gDrivenSets;
    if (std::exchange(sets.isUpdating, true)) return;
    const TimeDeltaInfo step(Time::Delta(), 1, Time::Delta());
    Guard([&] {
        sets.UpdateIndependent(step);
        sets.UpdateMain(step);
    });
    sets.isUpdating = false;
}

bool ActMgr::StartActSet(const std::string& name, const std::string& cookie, ExternalArgs param) {
    const std::shared_ptr<ActSet> set = CreateActSet(name, cookie, std::move(param));
    if (!set) return false;
    CancelActSet(cookie);
    AddActSetDrive(set);
    set->Start();
    return true;
}

std::shared_ptr<ActSet> ActMgr::CreateActSet(const std::string& name, const std::string& cookie,
                                             ExternalArgs skillArgs) {
    const Ref<ActSetData> data = GetActSetData(name);
    if (!data) {
        D::Warning("[ActMgr] 获取指定AS信息失败，asn = {0}", name);
        return nullptr;
    }
    return std::make_shared<ActSet>(cookie, *data,
                                    PropertiesParameter(std::make_shared<ExternalArgs>(std::move(skillArgs))));
}

void ActMgr::AddActSetDrive(std::shared_ptr<ActSet> actSet) {
    if (actSet) gDrivenSets->pending.push_back(std::move(actSet));
}

void ActMgr::CancelActSet(const std::string& cookie) {
    std::shared_ptr<ActSet>* entry = gDrivenSets->main.Find(cookie);
    if (!entry || !*entry) return;
    const std::shared_ptr<ActSet> set = std::move(*entry);
    gDrivenSets->independent.push_back(set);
    set->Cancel();
}

void ActMgr::DestroyAllActSet() {
    std::vector<std::shared_ptr<ActSet>> sets;
    for (auto& [cookie, entry] : gDrivenSets->main) sets.push_back(std::move(entry));
    for (auto& entry : gDrivenSets->independent) sets.push_back(std::move(entry));
    for (const std::shared_ptr<ActSet>& set : sets) {
        if (set) set->DestroyActionList();
    }
}

size_t ActMgr::CountActSets() {
    size_t count = gDrivenSets->pending.size();
    for (const auto& [cookie, entry] : gDrivenSets->main) count += entry != nullptr;
    for (const auto& entry : gDrivenSets->independent) count += entry != nullptr;
    return count;
}

std::unique_ptr<Act> ActMgr::CreateAct(ActSet& actionSet, const ActData& actData, PropertiesParameter& para) {
    para.CurrentRefActData = &actData;
    return actData.NodeType ? actData.NodeType->create(actionSet, para) : nullptr;
}

}  // namespace Qelt::Act
