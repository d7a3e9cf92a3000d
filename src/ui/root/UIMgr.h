#pragma once

#include <optional>

#include "engine/maths/Rect.h"
#include "ui/input/UIEvent.h"

class Text;

namespace Qelt {

namespace Act {
class Actor;
}

/// Owns the object under which all panels stand, and the pointer system; finds and works the children of panels.
class UIMgr {
public:
    /// A second call does nothing.
    static void Initialize();
    /// Empty before Initialize. It has no canvas: every panel brings its own.
    static Ref<SceneObject> UIRoot();
    static std::string UIRootName();
    /// The camera tagged "MainCamera", which is not the one that draws the panels.
    static Ref<Camera> UICamera();
    /// The camera that draws the canvas around `obj`; without one, `UICamera`.
    static Ref<Camera> CameraOf(SceneObject& obj);
    /// With the root go all panels and the pointer's events.
    static void HideUIRoot();
    static void ShowUIRoot();

    /// The names below the root down to `obj`, joined by "/".
    static std::string GetHierarchyPath(Ref<SceneObject> obj);
    /// The descendant of that name, direct children first; below the descendant `sourceName` if one is given.
    static Ref<SceneObject> GetChild(Ref<SceneObject> root, std::string_view childName,
                                     std::optional<std::string_view> sourceName = std::nullopt);
    /// With `fuzzy`, each part of the path may lie at any depth below the one before it.
    static Ref<SceneObject> GetChildByPath(Ref<SceneObject> root, std::string_view path, bool fuzzy = false);
    /// The children are gone at the end of the frame.
    static void RemoveAllChilds(Ref<SceneObject> go);
    static void HideAllChilds(Ref<SceneObject> go);
    static void ShowAllChilds(Ref<SceneObject> go);

    /// Where `value` does not fit the label, its last visible character and the rest give way to `mark`.
    static void SetTextWithEllipsis(Ref<Text> text, const std::string& value, std::string_view mark);
    /// A rectangle of the size of `ui`, around its world position read as a screen point, in the units of the canvas
    /// on `root`. Zero without a canvas.
    static Rect GetUIRectInCanvas(Ref<SceneObject> root, Ref<SceneObject> ui);
    /// Gives the actor's node a `QeltUIMaskLayer`, and leaves it where it is. Nothing happens without a node.
    static void AddQeltUIMasK(Act::Actor& actor, bool blockDrag, bool blockClick);

    /// The target needs an EventTriggerListener; without one this only logs.
    static void AddListener(Ref<SceneObject> target, std::string_view eventType, UIEvent::Listener handler);
    /// Removes all handlers of the event. The target needs an EventTriggerListener; without one this only logs.
    static void CloseListener(Ref<SceneObject> target, std::string_view eventType);
};

}  // namespace Qelt
