#pragma once

#include <memory>
#include <vector>

#include "engine/object/Ref.h"
#include "map/touch/ITouch.h"

namespace Qelt::UI {
class QeltUIMaskLayer;
}

namespace Qelt::Map {

/// The map's touches from any source. Each touch stores whether the user interface blocks its clicks and drags.
class TouchManager {
public:
    struct UIFlags {
        bool isOnUI = false;
        bool blockClick = false;
        bool blockDrag = false;
    };

    /// Sets the source of the touches. If `impl` is null, uses the device's touches and the mouse wheel.
    static void Init(std::unique_ptr<ITouchManagerImpl> impl);
    static void Update();
    static void RegisterTouch();
    static void UnRegisterTouch();

    static int touchCount();
    static ITouch& GetTouch(int index);
    /// Appends the touches whose clicks or drags may reach the map.
    static void debugGetTouches4Map(std::vector<ITouch*>& touches);
    /// Returns the touches whose drags may reach the map.
    static std::vector<ITouch*> TouchesForCamera();

    static void debugSetupFlags(ITouch& touch);
    /// Returns whether the user interface blocks clicks and drags at a screen point. A `QeltUIMaskLayer` can block
    /// clicks, drags, both or neither. Other controls always block both. Also stores the mask layer at the point, or
    /// null, in `QeltUIMaskLayer::m_GlobalBlockClick`.
    static UIFlags _GetUIFlags(Vector2 position);
    static UIFlags debugTouchBlock(UI::QeltUIMaskLayer& mask, Vector2 position);
};

}  // namespace Qelt::Map
