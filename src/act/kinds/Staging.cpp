/*
 * Finds actors and bones for acts, and loads, shows and grounds their effects. Check `HasModel`
 * before `FindBone` or `PointOn`, because they use the actor's transform without a null check.
 */
#include "act/kinds/Staging.h"

#include "act/actors/ActorMgr.h"
#include "act/data/LoadIfShipped.h"
#include "act/values/PropertiesParameter.h"
#include "core/toolbox/CommonScene.h"
#include "engine/particles/Trail.h"

namespace Qelt::Act::Staging {

std::shared_ptr<Actor> ActorNamedBy(const PropertiesParameter& para, const std::string& property) {
    return ActorMgr::GetActor(para.GetProperty<std::string>(property, ""));
}

bool HasModel(const std::shared_ptr<Actor>& actor) { return actor && actor->IsLoaded() && actor->ActorTransform(); }

Ref<SceneObject> FindBone(const Actor& actor, const std::string& name) {
    return name.empty() ? nullptr : Common::FindTransformInChild(*actor.ActorTransform(), name);
}

Vector3 PointOn(const Actor& actor, Ref<SceneObject> bone, Vector3 offset) {
    // With a model scale of 1.5, an offset of 2 upwards becomes 3.
    return (bone ? bone->Position() : actor.GetPosition()) + Scale(offset, actor.ActorTransform()->LocalScale());
}

Ref<SceneObject> LoadHidden(const std::string& path) {
    const Ref<SceneObject> effect = LoadIfShipped<SceneObject>(path);
    if (effect) effect->SetActive(false);
    return effect;
}

void Show(SceneObject& effect) {
    // `Among::All` is needed because an effect from `LoadHidden` is still inactive here.
    for (const Ref<Trail>& trail : effect.GetComponentsBelow<Trail>(Among::All)) trail->Clear();
    effect.SetActive(true);
}

void PutOnGround(SceneObject& effect) {
    const Vector3 position = effect.Position();
    // Takes height 0 as the ground and keeps x and z.
    effect.SetPosition({position.x, 0, position.z});
}

}  // namespace Qelt::Act::Staging
