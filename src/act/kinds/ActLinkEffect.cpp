/*
 * Draws a ribbon between a bone of one actor and a bone of another for a limited time. `Start`
 * loads the effect, finds its ribbon and looks up the bones once; `Update` then moves the ribbon's
 * ends with them. Both use `RefreshLine`, which needs `line_` to be set. `End` unloads the effect.
 */
#include "act/kinds/ActLinkEffect.h"

#include "act/actors/Actor.h"
#include "act/values/PropertiesParameter.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"
#include "engine/particles/Ribbon.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Act {

ActLinkEffect::ActLinkEffect(ActSet& actSet, const PropertiesParameter& para)
    : Act(actSet, para),
      isEnabled_(para.GetProperty<bool>("enable", true)),
      prefab_(para.GetProperty<std::string>("prefab", "")),
      width_(para.GetProperty<float>("width", 1)),
      time_(para.GetProperty<float>("time", 1)),
      start_{Staging::ActorNamedBy(para, "start_actor"), para.GetProperty<std::string>("start_bone", "")},
      target_{Staging::ActorNamedBy(para, "target_actor"), para.GetProperty<std::string>("target_bone", "")} {}

bool ActLinkEffect::Start() {
    // The start actor is required, but the target actor is not. Without a target model the line
    // ends at the zero position.
    if (!isEnabled_ || time_ < Staging::kMinDuration || !start_.actor) return true;
    effect_ = Staging::LoadHidden(prefab_);
    if (!effect_) {
        D::Error("加载光效资源 {0} 失败.", prefab_);
        return true;
    }
    line_ = effect_->GetComponentBelow<Ribbon>(Among::Active);
    if (!line_) {
        D::Error("加载光效资源 {0} 失败, 没有 LineRenderer 对象.", prefab_);
        return true;
    }

    if (Staging::HasModel(start_.actor)) start_.bone = Staging::FindBone(*start_.actor, start_.boneName);
    if (Staging::HasModel(target_.actor)) target_.bone = FindTargetBone();
    // Sets the points before the effect becomes active, so the ribbon does not appear with the
    // points of its template.
    RefreshLine();
    effect_->SetActive(true);
    return false;
}

// Tries the named bone, then the first direct child whose name contains one of the words, then the
// model itself. The order of the children decides, not that of the words: with the children
// "Dummy1" and "Bone1", "Dummy1" is returned. `target_.actor` must have a model.
Ref<SceneObject> ActLinkEffect::FindTargetBone() const {
    if (const Ref<SceneObject> named = Staging::FindBone(*target_.actor, target_.boneName)) return named;
    const Ref<SceneObject> model = target_.actor->ActorTransform();
    for (const Ref<SceneObject>& child : model->Children()) {
        for (const char* word : {"Bone", "Bip", "Dummy"}) {
            if (Strings::Contains(child->Name(), word)) return child;
        }
    }
    D::Warning("尝试获取骨骼失败, name = {0}", target_.boneName);
    return model;
}

bool ActLinkEffect::Update(const TimeDeltaInfo& info) {
    elapsed_ += info.DeltaTime();
    // The comparison is strict, so the line is still shown when the elapsed time equals `time_`.
    // With a time of 1 and steps of 0.25 s, the fifth update ends the act.
    if (!line_ || elapsed_ > time_) return true;
    RefreshLine();
    return false;
}

void ActLinkEffect::RefreshLine() {
    // Loops over pointers because the new positions must be stored in the members, not in copies.
    // An end without a bone keeps its last position.
    for (LineEnd* end : {&start_, &target_}) {
        if (end->bone) end->position = end->bone->Position();
    }
    line_->points = {start_.position, target_.position};
    line_->endWidth = line_->width = width_;
}

void ActLinkEffect::End(bool isCancel) {
    Act::End(isCancel);
    ResourceMgr::Unload(std::exchange(effect_, nullptr));
}

}  // namespace Qelt::Act
