/*
 * Opens, stacks, hides and reuses panels, with their shared state in `gPanels`. `Open` first looks
 * the name up in `opened`; a panel found there is at most shown again, otherwise one is reused or
 * made, opened under a guard, and then added to `opened` and `stack`. Panels whose rules ask for a
 * blurred background wait until it has called back. `Close` and `RemoveFromStack` restore the
 * alpha of full-screen panels and hide the background once no stacked panel needs it. Proxies live
 * in a map of their own, apart from the stack. `Initialize` replaces the whole record.
 */
#include "ui/panels/WndMgr.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/OrderedMap.h"
#include "core/log/D.h"
#include "core/quality/GameQuality.h"
#include "core/resources/ResourceDict.h"
#include "core/resources/ResourceMgr.h"
#include "core/scenes/GameInstance.h"
#include "engine/object/DeferredDeletion.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "ui/blur/UIBlur.h"
#include "ui/blur/UICommonBluredBackground.h"
#include "ui/panels/UIGlobalScreenMask.h"
#include "ui/root/UIMgr.h"

namespace UI {
namespace {

constexpr char kListener[] = "WndMgr";
constexpr int kFirstOrder = 100;

struct Panels {
    /// Owns all panels. The other members only refer to panels. A panel that is removed from the other members is not
    /// deleted, because one of the panel's functions may be running.
    std::vector<std::unique_ptr<UIBase>> owned;
    OrderedMap<std::string, Ref<UIBase>> opened;
    /// Each name is a key of `opened`.
    std::vector<std::string> stack;
    /// The names of panels that `Open` is opening at the moment. They are not in `opened` yet.
    std::unordered_set<std::string> entering;
    std::unordered_map<std::string, Ref<UIBase>> proxies;
    /// The panels that `Open` can reuse, by name.
    std::unordered_map<std::string, Ref<UIBase>> reusable;
    std::unordered_map<std::string, Ref<SceneObject>> loaderIDs;
    Ref<UICommonBluredBackground> background;
    int nextOrder = kFirstOrder;
};

Immortal<Panels> gPanels;

UIBase& Own(std::unique_ptr<UIBase> panel) { return *gPanels->owned.emplace_back(std::move(panel)); }

// Requires a name from `stack`. Each of those is a key of `opened`; for an unknown name, `Find`
// returns null, which must not be dereferenced.
UIBase& Stacked(const std::string& name) { return **gPanels->opened.Find(name); }

Ref<UIBase> Top() { return gPanels->stack.empty() ? nullptr : &Stacked(gPanels->stack.back()); }

bool NeedsBackground(const UIBase& panel) { return RulesOf(panel.PopPanelType()).blurredBackground; }

void HideBackground() { WndMgr::ToggleCommonBluredBackground(false); }

void HideBackgroundIfUnneeded() {
    if (std::ranges::none_of(gPanels->stack, NeedsBackground, Stacked)) HideBackground();
}

/// Sets the alpha of the top full-screen panel. Skips panels that are still loading.
void SetTopFullScreenAlpha(float alpha) {
    for (auto name = gPanels->stack.rbegin(); name != gPanels->stack.rend(); ++name) {
        const UIBase& panel = Stacked(*name);
        if (!panel.LFullScreen() || !panel.IsLoaded()) continue;
        if (const auto group = panel.gameObject()->GetComponent<CanvasGroup>()) return group->SetAlpha(alpha);
        Qelt::D::Error("{0} should contains canvas group", panel.Name());
    }
}

/// Resets the alpha of a panel that leaves the stack, because a later opening does not reset it.
void ResetAlpha(const UIBase& panel) {
    const Ref<CanvasGroup> group =
        panel.LFullScreen() && panel.IsLoaded() ? panel.gameObject()->GetComponent<CanvasGroup>() : nullptr;
    if (group) group->SetAlpha(1);
}

Ref<UICommonBluredBackground> LoadBackground() {
    const std::string path = ResourceDict::UIWndVt6("Misc/CommonBluredBackground");
    const Ref<SceneObject> object = Qelt::ResourceMgr::LoadGameObject(path);
    if (!object) {
        Qelt::D::Error("Panels open without their blurred background, which is missing: " + path);
        return nullptr;
    }
    if (const auto canvas = object->GetComponent<Canvas>()) {
        canvas->space = CanvasSpace::Screen;
        canvas->SetCamera(Game::Config::GameInstance::UICamera());
        canvas->sortingOrder = static_cast<int>(ESortingOrder::BlurdBackground);
    }
    object->SetParent(Qelt::UIMgr::UIRoot(), Keep::World);
    return object->GetComponent<UICommonBluredBackground>();
}

}  // namespace

void WndMgr::Initialize() {
    // Empties the shared record first, so that anything called during the destruction below finds
    // no old panel. Canvas orders start at 100 again.
    Panels former = std::exchange(*gPanels, {});
    for (std::unique_ptr<UIBase>& panel : former.owned) {
        if (!panel->adopted_) DestroyNow(panel->gameObject_);
        DestroyNow(panel.get());
        // Deletes the panel later, because one of its functions may have called this function.
        DeferredDeletion::Add(std::move(panel));
    }
    if (former.background) {
        former.background->Hide();
        DestroyNow(&former.background->Owner());
    }

    gPanels->background = LoadBackground();
    EventMgr::RegisterEvent(TEventType::HideCommonBlureBackground, HideBackground, kListener);
    CallbackList<>& qualityChanged = Qelt::GameQuality::QualityChanged();
    if (!qualityChanged.Contains(UIBlur::ResizeRT)) qualityChanged.Add(UIBlur::ResizeRT);
    PreLoadUI();
}

Ref<UIBase> WndMgr::Open(const std::string& name, Maker make, UIDataPtr data) {
    if (const Ref<UIBase> known = FindOpened(name)) {
        ShowAgain(*known, name, std::move(data));
        return known;
    }
    Ref<UIBase>& reusable = gPanels->reusable[name];
    if (!reusable || reusable->loading_ == UIBase::LoadState::Broken) reusable = Own(make());
    UIBase& panel = *reusable;
    // A function of the panel may open the same name again before it is in `opened`. The inner
    // call returns the panel and leaves the work to the outer one.
    if (!gPanels->entering.insert(name).second) return panel;

    // If a function of the panel, such as `assetPath`, throws, the panel may still be visible. Put it on the stack in
    // any case, so that it can be closed.
    Guard([&] {
        if (const Ref<UIBase> top = Top(); top && top->PopPanelType() == EPopPanelType::PopUpExclusive) Hide();
        if (NeedsBackground(panel))
            OpenOverBackground(panel, name, std::move(data));
        else
            panel.Open(name, std::move(data));
    });
    // One of the panel's functions may have called `Initialize`, which destroys the panel and
    // replaces the contents of `gPanels`. Adding the name now would put a dead panel into the new
    // record.
    if (!panel.IsAlive()) return nullptr;
    gPanels->entering.erase(name);
    // Must come before the push: the top full-screen panel is then still the covered one and not
    // the new panel.
    if (panel.LFullScreen()) SetTopFullScreenAlpha(0);
    gPanels->opened.Add(name, panel);
    gPanels->stack.push_back(name);
    // One of the panel's functions may have hidden the panel.
    const bool isHidden = !panel.showed_ && panel.deferral_ != UIBase::Deferral::Pending;
    if (isHidden && panel.LeavesWhenHidden()) RemoveFromStack(panel);
    // A failure during the guarded opening was not handled there, because `WithdrawIfFailed`
    // ignores panels that are not in `opened` yet.
    WithdrawIfFailed(panel);
    return panel;
}

// Stores name and data in the panel, because `Open` runs only once the background calls back.
// `Pending` is set before `BlockPointer`, so that `IsOpening` holds the shield through the wait.
// Without a background the callback runs at once, inside this call.
void WndMgr::OpenOverBackground(UIBase& panel, const std::string& name, UIDataPtr data) {
    panel.name_ = name;
    panel.InitData = std::move(data);
    panel.deferral_ = UIBase::Deferral::Pending;
    panel.BlockPointer();
    ToggleCommonBluredBackground(/*show=*/true, /*reblur=*/true, [waiting = Ref(&panel)] {
        if (waiting->deferral_ != UIBase::Deferral::Pending) return;
        waiting->Open(waiting->name_, waiting->InitData);
        WithdrawIfFailed(*waiting);
    });
}

// Separates three cases. A cancelled opening was stopped before `Open`, so that happens now,
// without a new wait for the background. A hidden panel is shown with the new data. A pending or
// visible one stays as it is, and `data` is dropped.
void WndMgr::ShowAgain(UIBase& panel, const std::string& name, UIDataPtr data) {
    if (panel.deferral_ == UIBase::Deferral::Cancelled) {
        panel.Open(name, std::move(data));
        WithdrawIfFailed(panel);
    } else if (panel.deferral_ == UIBase::Deferral::None && !panel.IsShow()) {
        panel.Show(std::move(data));
    }
}

void WndMgr::RemoveFromStack(UIBase& panel) {
    // The name may be missing or already stand for a different panel, whose entry must stay.
    if (FindOpened(panel.Name()).Get() != &panel) return;
    std::vector<std::string>& stack = gPanels->stack;
    const auto place = std::ranges::find(stack, panel.Name());
    const auto isFullScreen = [](const std::string& name) { return Stacked(name).LFullScreen(); };
    // Worked out before the name is erased, because it depends on the position. With full-screen
    // A, full-screen B and a small C from bottom to top, removing B gives true and A reappears;
    // removing A gives false, since B still covers it.
    const bool wasCovering =
        place != stack.end() && panel.LFullScreen() && std::none_of(place + 1, stack.end(), isFullScreen);

    std::erase(stack, panel.Name());
    gPanels->opened.Remove(panel.Name());
    gPanels->reusable[panel.Name()] = panel;
    ResetAlpha(panel);
    if (wasCovering) SetTopFullScreenAlpha(1);
    if (NeedsBackground(panel)) HideBackgroundIfUnneeded();
}

void WndMgr::WithdrawIfFailed(UIBase& panel) {
    const bool failed = panel.loading_ != UIBase::LoadState::Idle && panel.loading_ != UIBase::LoadState::Loading;
    if (!failed || panel.deferral_ != UIBase::Deferral::None || FindOpened(panel.Name()).Get() != &panel) return;
    RemoveFromStack(panel);
    panel.Hide();
}

void WndMgr::Close(UIBase& panel, const std::string& name) {
    // Gives up the kept object, so a later load of this name reads the template again. Where there
    // was one, the panel is also taken out of `reusable`; `RemoveFromStack` can put it back.
    if (std::exchange(LoadedObject(name), nullptr)) gPanels->reusable.erase(name);
    if (panel.LFullScreen()) SetTopFullScreenAlpha(1);
    panel.Hide();
    HideBackgroundIfUnneeded();
}

bool WndMgr::Hide(const std::string& name) {
    if (gPanels->stack.empty()) return false;
    // A copy, since hiding the panel can erase the stack entry that a reference would point to.
    const std::string chosen = name.empty() ? gPanels->stack.back() : name;
    const Ref<UIBase> panel = FindOpened(chosen);
    if (panel) Close(*panel, chosen);
    return static_cast<bool>(panel);
}

bool WndMgr::Pop() {
    const Ref<UIBase> top = Top();
    if (!top) return false;
    // Takes the name off before `Close`, so that the alpha of 1 set there reaches the full-screen
    // panel below. The entry in `opened` is not removed here.
    const std::string name = std::move(gPanels->stack.back());
    gPanels->stack.pop_back();
    Close(*top, name);
    return true;
}

void WndMgr::HideAll() {
    if (gPanels->stack.empty()) return;
    // Both containers are emptied before the first `Hide`. The loop walks a detached map, so
    // changes to `opened` cannot disturb it. `RemoveFromStack` no longer finds these panels, hence
    // the separate `ResetAlpha`.
    gPanels->stack.clear();
    for (const auto& [name, panel] : std::exchange(gPanels->opened, {})) {
        panel->Hide();
        ResetAlpha(*panel);
    }
    HideBackgroundIfUnneeded();
}

void WndMgr::HideTopByMask(const UIBase& maskOwner) {
    const Ref<UIBase> top = Top();
    // Both panels must allow it: a touch on a lower panel's mask does not hide a top panel that
    // refuses.
    if (top && top->HidesOnMask() && maskOwner.HidesOnMask()) Hide();
}

Ref<UIBase> WndMgr::FindOpened(const std::string& name) {
    const Ref<UIBase>* panel = gPanels->opened.Find(name);
    return panel ? *panel : nullptr;
}

bool WndMgr::HasUIShowed() {
    return std::ranges::any_of(gPanels->opened, [](const auto& entry) { return entry.second->IsShow(); });
}

const std::vector<std::string>& WndMgr::Stack() { return gPanels->stack; }

// Looking up an unknown name adds a null entry, so the returned reference can be assigned to.
Ref<SceneObject>& WndMgr::LoadedObject(const std::string& name) { return gPanels->loaderIDs[name]; }

int WndMgr::Order() { return gPanels->nextOrder++; }

Ref<UIBase> WndMgr::OpenProxy(const std::string& name, Maker make, UIDataPtr data) {
    RemoveProxy(name);
    UIBase& panel = Own(make());
    panel.Initialize(name, std::move(data));
    // Registered before `Show`, so that `FindProxy` already finds the panel while it appears.
    gPanels->proxies[name] = panel;
    if (panel.showed_) panel.Show();
    return panel;
}

bool WndMgr::RemoveProxy(const std::string& name) {
    const Ref<UIBase> proxy = FindProxy(name);
    if (!proxy) return false;
    gPanels->proxies.erase(name);
    proxy->Hide();
    return true;
}

Ref<UIBase> WndMgr::FindProxy(const std::string& name) {
    const auto found = gPanels->proxies.find(name);
    return found == gPanels->proxies.end() ? nullptr : found->second;
}

// With a background to show, `onToggle` is handed on to `Show`. In the other cases it is called
// here, before this function returns.
void WndMgr::ToggleCommonBluredBackground(bool show, bool reblur, Callback<> onToggle) {
    const Ref<UICommonBluredBackground> background = gPanels->background;
    if (background && show) return background->Show(reblur, std::move(onToggle));
    if (background) background->Hide();
    onToggle();
}

bool WndMgr::IsShowCommonBluredBackground() { return gPanels->background && gPanels->background->IsShow(); }

Ref<SceneObject> WndMgr::GetCommonBluredBackgroundObj() {
    return gPanels->background ? &gPanels->background->Owner() : nullptr;
}

void WndMgr::RegisterEvent() {
    EventMgr::RegisterEvent(TEventType::WndShowGlobalMask, ShowGLobalMask, kListener);
    EventMgr::RegisterEvent(TEventType::WndHideGlobalMask, HideGLobalMask, kListener);
}

void WndMgr::UnRegisterEvent() {
    EventMgr::UnregisterEvent(TEventType::WndShowGlobalMask, kListener);
    EventMgr::UnregisterEvent(TEventType::WndHideGlobalMask, kListener);
}

void WndMgr::ShowGLobalMask() { Show<UIGlobalScreenMask>(); }
void WndMgr::HideGLobalMask() { Hide<UIGlobalScreenMask>(); }

}  // namespace UI
