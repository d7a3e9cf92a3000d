/*
 * Serves the touches of one replaceable source and marks each with what the user interface under
 * it blocks. `GetTouch` sets the marks at the first access, and the list functions filter by them.
 * A drag that starts on the map thus stays with the map when the finger moves over a panel.
 */
#include "map/touch/TouchManager.h"

#include "base/Immortal.h"
#include "engine/scene/Layers.h"
#include "engine/ui/pointer/UiHits.h"
#include "map/touch/TouchSources.h"
#include "ui/root/QeltUIMaskLayer.h"

namespace Qelt::Map {

namespace {

struct InstalledSource {
    std::unique_ptr<ITouchManagerImpl> impl = std::make_unique<MouseAndTouches>();
};
Immortal<InstalledSource> gInstalledSource;

ITouchManagerImpl& TouchSource() { return *gInstalledSource->impl; }

}  // namespace

// The old source is destroyed together with its touches. The new one is not registered here, so it
// needs its own call of `RegisterTouch`.
void TouchManager::Init(std::unique_ptr<ITouchManagerImpl> impl) {
    gInstalledSource->impl = impl ? std::move(impl) : std::make_unique<MouseAndTouches>();
}

void TouchManager::Update() { TouchSource().Update(); }
void TouchManager::RegisterTouch() { TouchSource().RegisterTouch(); }
void TouchManager::UnRegisterTouch() { TouchSource().UnRegisterTouch(); }
int TouchManager::touchCount() { return TouchSource().touchCount(); }

ITouch& TouchManager::GetTouch(int index) {
    ITouch& touch = TouchSource().GetTouch(index);
    debugSetupFlags(touch);
    return touch;
}

void TouchManager::debugGetTouches4Map(std::vector<ITouch*>& touches) {
    for (int index = 0; index < touchCount(); ++index) {
        ITouch& touch = GetTouch(index);
        if (!touch.debugUIBlockClick || !touch.debugUIBlockDrag) touches.push_back(&touch);
    }
}

std::vector<ITouch*> TouchManager::TouchesForCamera() {
    std::vector<ITouch*> touches;
    for (int index = 0; index < touchCount(); ++index) {
        if (ITouch& touch = GetTouch(index); !touch.debugUIBlockDrag) touches.push_back(&touch);
    }
    return touches;
}

void TouchManager::debugSetupFlags(ITouch& touch) {
    if (std::exchange(touch.debugFlagIsSet, true)) return;
    const UIFlags flags = _GetUIFlags(touch.position());
    touch.debugUIObj = flags.isOnUI;
    touch.debugUIBlockClick = flags.blockClick;
    touch.debugUIBlockDrag = flags.blockDrag;
}

TouchManager::UIFlags TouchManager::_GetUIFlags(Vector2 position) {
    // A mask left by an earlier touch could otherwise block a tap at a point without one, since
    // `OneFingerTapGesture` reads this value.
    UI::QeltUIMaskLayer::m_GlobalBlockClick = nullptr;
    const Ref<SceneObject> hit = UiHits::FrontMost(position).object;
    if (!hit) return {};
    // An object of a panel uses just a mask on itself. A button without a mask therefore blocks
    // clicks and drags, even inside a panel whose mask lets them through.
    const bool isOfPanel = hit->GetComponent<UiRect>() || hit->Layer() == Layers::NumberOf("UI");
    const auto mask =
        isOfPanel ? hit->GetComponent<UI::QeltUIMaskLayer>() : hit->GetComponentAbove<UI::QeltUIMaskLayer>();
    // Without a mask, an object that is not of a panel counts as hit but blocks nothing.
    return mask ? debugTouchBlock(*mask, position) : UIFlags{true, isOfPanel, isOfPanel};
}

TouchManager::UIFlags TouchManager::debugTouchBlock(UI::QeltUIMaskLayer& mask, Vector2 position) {
    UI::QeltUIMaskLayer::m_GlobalBlockClick = mask;
    mask.UpdateBlocking(position);
    return {true, mask.BlockClick(), mask.BlockDrag};
}

}  // namespace Qelt::Map
