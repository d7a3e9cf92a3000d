/*
 * Creates the lasting root object of the user interface and provides static helpers that find,
 * show, hide, measure and connect the objects below it. The shared state is the handle `gRoot`,
 * which `Initialize` fills. `Initialize` must therefore run before `UIRootName`, `HideUIRoot` and
 * `ShowUIRoot`, which use the root without a null check. The event helpers pass their work to an
 * `EventTriggerListener` that is already on the target, while `AddQeltUIMasK` adds the component
 * that it needs.
 */
#include "ui/root/UIMgr.h"

#include "act/actors/Actor.h"
#include "base/Immortal.h"
#include "base/Strings.h"
#include "base/Utf.h"
#include "core/log/D.h"
#include "core/toolbox/CommonScene.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/pointer/PointerSystem.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/root/QeltUIMaskLayer.h"

namespace Qelt {
namespace {

constexpr std::string_view kNoTargetWarning = "UIMgr:AddListener() 错误, 控件为空";

Immortal<Ref<SceneObject>> gRoot;

/// Returns the names from the nearest canvas down to the control, joined by "/".
std::string ControlPath(const SceneObject& control) {
    // The recursion ends at the first object that has a canvas or no parent, and includes the name
    // of that object. A control with its own canvas gives only its own name.
    if (!control.Parent() || control.GetComponent<Canvas>()) return control.Name();
    return ControlPath(*control.Parent()) + "/" + control.Name();
}

void SetChildrenActive(const SceneObject& parent, bool active) {
    // Switches the direct children only. Deeper objects keep their own active flags.
    for (const Ref<SceneObject>& child : parent.Children()) {
        if (child) child->SetActive(active);
    }
}

}  // namespace

void UIMgr::Initialize() {
    Ref<SceneObject>& root = *gRoot;
    if (root) return;
    root = Scenes::CreateLasting("UIRoot");
    // The pointer system is a child of the root, so `HideUIRoot` switches it off together with the
    // panels.
    SceneObject::Create("EventSystem", root)->AddComponent<PointerSystem>();
}

Ref<SceneObject> UIMgr::UIRoot() { return *gRoot; }
std::string UIMgr::UIRootName() { return UIRoot()->Name(); }
Ref<Camera> UIMgr::UICamera() { return Camera::Main(); }

Ref<Camera> UIMgr::CameraOf(SceneObject& obj) {
    const Ref<Canvas> canvas = Canvas::Around(obj);
    // A canvas without a camera of its own is treated like no canvas, and the main camera is used.
    return canvas && canvas->GetCamera() ? canvas->GetCamera() : UICamera();
}
void UIMgr::HideUIRoot() { UIRoot()->SetActive(false); }
void UIMgr::ShowUIRoot() { UIRoot()->SetActive(true); }

std::string UIMgr::GetHierarchyPath(Ref<SceneObject> obj) {
    return obj ? Common::GetHierarchyPath(*obj, UIRoot()) : "";
}

Ref<SceneObject> UIMgr::GetChild(Ref<SceneObject> root, std::string_view childName,
                                 std::optional<std::string_view> sourceName) {
    if (!root) {
        D::Error("参数错误: 根节点为空");
        return nullptr;
    }
    // If `sourceName` is given but not found, the result is null. The search does not fall back to
    // the whole of `root`.
    const Ref<SceneObject> source = sourceName ? Common::FindObjInChild(*root, *sourceName) : root;
    return source ? Common::FindObjInChild(*source, childName) : nullptr;
}

Ref<SceneObject> UIMgr::GetChildByPath(Ref<SceneObject> root, std::string_view path, bool fuzzy) {
    if (!root) {
        D::Error("Null root node");
        return nullptr;
    }
    // The exact path wins even with `fuzzy`. The looser search runs only if the exact path leads
    // nowhere.
    if (const Ref<SceneObject> direct = root->Find(path); direct || !fuzzy) return direct;
    Ref<SceneObject> found = root;
    // Each step continues from the one object found for the previous name and does not go back. If
    // "A/B" is searched and the `A` that was found has no `B`, another `A` is not tried.
    for (const std::string_view name : Strings::Split(path, '/')) {
        if (!found || name.empty()) return nullptr;
        found = Common::FindObjInChild(*found, name);
    }
    return found;
}

void UIMgr::RemoveAllChilds(Ref<SceneObject> go) {
    if (go) Common::DestroyChildren(*go);
}

void UIMgr::HideAllChilds(Ref<SceneObject> go) {
    if (go) SetChildrenActive(*go, false);
}

void UIMgr::ShowAllChilds(Ref<SceneObject> go) {
    if (go) SetChildrenActive(*go, true);
}

void UIMgr::SetTextWithEllipsis(Ref<Text> text, const std::string& value, std::string_view mark) {
    if (!text) return;
    TextGenerator generator;
    // Lays out the whole value at the label's current size, so the label must already have its
    // final size. A later resize does not shorten the text again.
    generator.Generate(value, text->GenerationSettings(text->GetRect().Size()));
    const auto visible = static_cast<size_t>(generator.VisibleCount());
    // Counts characters, not bytes. If 4 of the 6 characters in "abcdef" fit, the label shows
    // "abc" and the mark. If all 6 fit, the value stays whole.
    const bool cut = visible >= 2 && visible < Utf::Length(value);
    text->SetText(cut ? std::string(Utf::Substring(value, 0, visible - 1)).append(mark) : value);
}

Rect UIMgr::GetUIRectInCanvas(Ref<SceneObject> root, Ref<SceneObject> ui) {
    const Ref<UiRect> rect = ui ? ui->GetComponent<UiRect>() : nullptr;
    if (!root || !rect || !root->GetComponent<Canvas>()) return {};
    const std::optional<Vector2> center =
        root->GetComponent<UiRect>()->ScreenToLocal(ui->Position().XY(), root->GetComponent<Camera>());
    // Moves from the centre to the minimum corner: centre (100, 50) and size (40, 20) give the
    // corner (80, 40). If the conversion above fails, the rectangle is centred on zero.
    return Rect::FromMinSize(center.value_or(Vector2::Zero()) - rect->SizeDifference() / 2, rect->SizeDifference());
}

void UIMgr::AddQeltUIMasK(Act::Actor& actor, bool blockDrag, bool blockClick) {
    // Adding the mask also adds a `UiRect`, which moves the node. Restore the position afterwards.
    const Vector3 place = actor.localPosition();
    const auto mask = actor.AddComponent<UI::QeltUIMaskLayer>();
    if (!mask) return;
    actor.SetLocalPosition(place);
    mask->BlockDrag = blockDrag;
    // Needs the `QeltImage` that is added together with the mask. If `blockClick` is false, this
    // also lets the pointer through to the panels below.
    mask->SetBlockClick(blockClick);
}

void UIMgr::AddListener(Ref<SceneObject> target, std::string_view eventType, UIEvent::Listener handler) {
    if (!target) return D::Warning(kNoTargetWarning);
    const Ref<EventTriggerListener> listener = target->GetComponent<EventTriggerListener>();
    if (!listener)
        return D::Error("Failed to add listener, '{0}' has not component 'EventTriggerListener'", ControlPath(*target));
    listener->AddListener(eventType, std::move(handler));
}

void UIMgr::CloseListener(Ref<SceneObject> target, std::string_view eventType) {
    if (!target) return D::Warning(kNoTargetWarning);
    const Ref<EventTriggerListener> listener = target->GetComponent<EventTriggerListener>();
    if (!listener)
        return D::Warning("UIMgr:AddListeer() 错误， 控件 controlName = {0} 没有EventTriggerListener组件",
                          target->Name());
    // The null handler stands for all handlers, so those added by other callers are removed too.
    listener->RemoveListener(eventType, nullptr);
}

}  // namespace Qelt
