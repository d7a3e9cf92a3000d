/*
 * Looks up what an operation needs, reports what is missing, and otherwise hands the work to the
 * engine. Functions that need a component of an object get it through `ComponentFor`; the others
 * test their arguments with `CheckExists`. Each caller passes `__func__`, so the log names the
 * operation that failed.
 */
#include "foundation/utilities/GameObjectUtil.h"

#include "base/Format.h"
#include "base/Log.h"
#include "core/toolbox/CommonScreen.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/StateAnimator.h"
#include "engine/scene/Layers.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/Canvas.h"

namespace {

// Takes the name in the message from `T`, so a null canvas and a null camera give different log
// lines.
template <class T>
bool CheckExists(const Ref<T>& needed, std::string_view operation) {
    if (!needed) Log::Error(Format("GameObjectUtil.{0}: the {1} is missing", operation, ShortTypeName(typeid(T))));
    return static_cast<bool>(needed);
}

// Checks twice, so that the log tells a missing object from an object without the component. At
// most one of the two errors is logged.
template <class T>
Ref<T> ComponentFor(Ref<SceneObject> object, std::string_view operation) {
    if (!CheckExists(object, operation)) return nullptr;
    const Ref<T> component = object->GetComponent<T>();
    return CheckExists(component, operation) ? component : nullptr;
}

}  // namespace

// Resolves the name first: an unknown layer is reported even if the object is null too, and the
// object is then not checked.
void GameObjectUtil::SetLayerFromName(Ref<SceneObject> object, std::string_view layerName) {
    const std::optional<int> layer = Layers::NumberOf(layerName);
    if (!layer) return Log::Error("GameObjectUtil.SetLayerFromName layerName not exist!");
    if (CheckExists(object, __func__)) Layers::SetRecursively(*object, *layer, Among::Active);
}

void GameObjectUtil::AnimationPlay(Ref<SceneObject> object, std::string_view name) {
    if (const auto player = ComponentFor<ClipPlayer>(object, __func__)) player->Play(name);
}

// A missing object or player counts as not playing.
bool GameObjectUtil::AnimationIsPlaying(Ref<SceneObject> object, std::string_view name) {
    const auto player = ComponentFor<ClipPlayer>(object, __func__);
    return player && player->IsPlaying(name);
}

void GameObjectUtil::AnimatorPlay(Ref<SceneObject> object, const std::string& name) {
    if (const auto animator = ComponentFor<StateAnimator>(object, __func__)) animator->Play(name);
}

// A canvas without a `UiRect` is reported by `WorldToUIPointEx`, under that function's name.
Vector2 GameObjectUtil::WorldToUIPoint(Ref<Canvas> canvas, Vector2 screenPoint) {
    if (!CheckExists(canvas, __func__)) return {};
    return WorldToUIPointEx(canvas, screenPoint, canvas->Owner().GetComponent<UiRect>());
}

Vector2 GameObjectUtil::WorldToUIPointEx(Ref<Canvas> canvas, Vector2 screenPoint, Ref<UiRect> rect) {
    if (!CheckExists(canvas, __func__) || !CheckExists(rect, __func__)) return {};
    // A failed conversion also gives (0, 0), without a log entry, so callers cannot tell it from a
    // real hit at the origin.
    return rect->ScreenToLocal(screenPoint, canvas->GetCamera()).value_or(Vector2());
}

Vector2 GameObjectUtil::WorldToUIPoint2(Ref<Canvas> canvas, Vector3 worldPosition, Ref<Camera> worldCamera) {
    if (!CheckExists(canvas, __func__) || !CheckExists(worldCamera, __func__)) return {};
    return Qelt::Common::WorldToCanvasPoint(*canvas, worldPosition, *worldCamera);
}
