/*
 * Finds objects in the scene tree and changes their materials, layers, children and animations.
 * The searches share one recursive routine: a path is tried exactly first and then, with `fuzzy`,
 * one name at a time, each from the object found before. The material functions filter out the
 * object's own renderers, so they change only descendants.
 */
#include "core/toolbox/CommonScene.h"

#include "base/Strings.h"
#include "engine/animation/StateAnimator.h"
#include "engine/graphics/Renderer.h"
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "engine/scene/Layers.h"

namespace Qelt::Common {

Ref<SceneObject> FindTransformInChild(const SceneObject& root, std::string_view name) {
    Ref<SceneObject> found = root.Find(name);
    // A match must lie below `root`, so the root itself counts as not found, which also ends this
    // search.
    if (found.Get() == &root) return nullptr;
    // Goes depth first: a deep match under the first child wins over a shallower one under the
    // second.
    for (int i = 0; !found && i < root.ChildCount(); ++i) found = FindTransformInChild(root.Child(i), name);
    return found;
}

Ref<SceneObject> FindChildByPath(Ref<SceneObject> root, std::string_view path, bool fuzzy) {
    if (!root) {
        D::Error("Null root node");
        return nullptr;
    }
    if (const Ref<SceneObject> exact = root->Find(path)) return exact;
    Ref<SceneObject> node = fuzzy ? root : nullptr;
    for (const std::string_view step : Strings::Split(path, '/')) {
        // Continues from the first match only and does not go back to try another.
        if (node) node = FindTransformInChild(*node, step);
    }
    if (!node) Log::Error(Format("FindChildByPath {0} Error path -> {1}\n", root->Name(), path));
    return node;
}

std::string GetHierarchyPath(const SceneObject& obj, Ref<SceneObject> top) {
    if (&obj == top.Get()) return "";
    const Ref<SceneObject> parent = obj.Parent();
    // If `top` is not an ancestor, the recursion runs on to the root object, whose name then
    // begins the path.
    return parent && parent != top ? GetHierarchyPath(*parent, top) + "/" + obj.Name() : obj.Name();
}

void ReplaceMaterial(const SceneObject& trans, Ref<Material> org, Ref<Material> newMat) {
    for (const Ref<Renderer>& renderer : trans.GetComponentsBelow<Renderer>(Among::All)) {
        // A null `org` replaces nothing; without this check it would match renderers that have no
        // material.
        if (org && &renderer->Owner() != &trans && renderer->SharedMaterial() == org)
            renderer->SetSharedMaterial(newMat);
    }
}

void ReplaceMaterial(const SceneObject& trans, Ref<Material> newMat) {
    for (const Ref<Renderer>& renderer : trans.GetComponentsBelow<Renderer>(Among::All)) {
        if (&renderer->Owner() != &trans && renderer->SharedMaterial()) renderer->SetSharedMaterial(newMat);
    }
}

void TraverseSetLayer(SceneObject& obj, int layer) { Layers::SetRecursively(obj, layer, Among::All); }

void SetLayer(Ref<SceneObject> obj, std::string_view layer, bool recursive) {
    if (!obj) return;
    const std::optional<int> number = Layers::NumberOf(layer);
    if (!number) {
        D::Error("There is no layer \"{0}\"", layer);
    } else if (recursive) {
        Layers::SetRecursively(*obj, *number, Among::Active);
    } else {
        obj->SetLayer(*number);
    }
}

void DestroyChildren(const SceneObject& gameObject) {
    for (const Ref<SceneObject>& child : gameObject.Children()) Destroy(child);
}

bool TryPlayGameObjectAni(const SceneObject& ob, const std::string& aniName) {
    const Ref<StateAnimator> animator = ob.GetComponentBelow<StateAnimator>(Among::Active);
    if (animator) animator->Play(aniName);
    // True means that there is an animator, not that it has the state.
    return static_cast<bool>(animator);
}

void RestartApp() {
    Log::Error(Format("alarm_manager set time {0}", Time::UtcMilliseconds() + Application::kRestartDelay.count()));
    Application::QuitAndRestart();
}

}  // namespace Qelt::Common
