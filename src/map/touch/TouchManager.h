#pragma once

#include <memory>
#include <vector>

#include "engine/object/Ref.h"
#include "map/touch/ITouch.h"

namespace Qelt::UI {
class QeltUIMaskLayer;
}

namespace Qelt::Map {

/// The map's touches, wherever they come from, each with what the user interface lets through at its place.
class TouchManager {
public:
    struct UIFlags {
        bool isOnUI = false;
        bool blockClick = false;
        bool blockDrag = false;
    };

    /// Null stands for the device's fingers and the mouse's wheel.
    static void Init(std::unique_ptr<ITouchManagerImpl> impl);
    static void Update();
    static void RegisterTouch();
    static void UnRegisterTouch();

    static int touchCount();
    static ITouch& GetTouch(int index);
    /// Appends the touches of which a click or a drag may reach the map.
    static void debugGetTouches4Map(std::vector<ITouch*>& touches);
    /// The touches that may move the camera.
    static std::vector<ITouch*> TouchesForCamera();

    static void debugSetupFlags(ITouch& touch);
    /// A control blocks everything, a panel's mask what it is set to. It notes that mask as `m_GlobalBlockClick`.
    static UIFlags _GetUIFlags(Vector2 position);
    static UIFlags debugTouchBlock(UI::QeltUIMaskLayer& mask, Vector2 position);
};

}  // namespace Qelt::Map
