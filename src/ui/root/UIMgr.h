#pragma once

#include <optional>

#include "engine/maths/Rect.h"
#include "ui/input/UIEvent.h"

class Text;

namespace Qelt {

namespace Act {
class Actor;
}

/// Owns the root object of all panels and the pointer system. Contains helpers for the children of panels.
class UIMgr {
public:
    /// Does nothing if called again.
    static void Initialize();
    /// Null before `Initialize`. The root has no canvas, because the panels directly below it have their own.
    static Ref<SceneObject> UIRoot();
    static std::string UIRootName();
    /// Returns the camera tagged "MainCamera". It does not draw the panels; see `CameraOf`.
    static Ref<Camera> UICamera();
    /// Returns the camera that draws the canvas around `obj`, or `UICamera` if there is none.
    static Ref<Camera> CameraOf(SceneObject& obj);
    /// Hides all panels and stops pointer events.
    static void HideUIRoot();
    static void ShowUIRoot();

    /// Returns the path of `obj` below `UIRoot`, such as "UIShop/Root/Button".
    static std::string GetHierarchyPath(Ref<SceneObject> obj);
    /// Returns the descendant named `childName`, preferring direct children. If `sourceName` is given, searches only
    /// below the descendant of that name.
    static Ref<SceneObject> GetChild(Ref<SceneObject> root, std::string_view childName,
                                     std::optional<std::string_view> sourceName = std::nullopt);
    /// With `fuzzy`, each part of the path may be at any depth below the previous part.
    static Ref<SceneObject> GetChildByPath(Ref<SceneObject> root, std::string_view path, bool fuzzy = false);
    /// Destroys the children at the end of the frame.
    static void RemoveAllChilds(Ref<SceneObject> go);
    static void HideAllChilds(Ref<SceneObject> go);
    static void ShowAllChilds(Ref<SceneObject> go);

    /// Sets the text of a label. If only the beginning of `value` fits, shows this beginning with its last character
    /// replaced by `mark`. Does not shorten `value` if fewer than two characters fit.
    static void SetTextWithEllipsis(Ref<Text> text, const std::string& value, std::string_view mark);
    /// Returns a rectangle in the local coordinates of the canvas on `root`. The centre is the position of `ui`, and
    /// the size is the `SizeDifference` of `ui`. The world position of `ui` must be in screen pixels. Returns an empty
    /// rectangle if `root` has no canvas or `ui` has no rect.
    static Rect GetUIRectInCanvas(Ref<SceneObject> root, Ref<SceneObject> ui);
    /// Adds a `QeltUIMaskLayer` to the actor's node, without moving the node. Does nothing if the actor has no node.
    static void AddQeltUIMasK(Act::Actor& actor, bool blockDrag, bool blockClick);

    /// Logs an error if `target` has no `EventTriggerListener`.
    static void AddListener(Ref<SceneObject> target, std::string_view eventType, UIEvent::Listener handler);
    /// Removes all handlers of the event. Logs a warning if `target` has no `EventTriggerListener`.
    static void CloseListener(Ref<SceneObject> target, std::string_view eventType);
};

}  // namespace Qelt
