/*
 * Fills the list of developer tools for one scene. Creation sets up the flags and starts a task,
 * which adds the items a frame later, when it can tell whether a map is loaded. The tools are
 * components that the task adds to this object, and their items call them through `Bind`.
 */
#include "developer/flags/DebugFlag.h"
#include "developer/flags/DevelopTools.h"
#include "developer/operations/TestOp.h"
#include "developer/stream/SceneCatService.h"
#include "map/hosts/MapMgr.h"
#include "net/link/GameServer.h"
#include "tools/map/developer/TestTools.h"
#include "tools/map/developer/ToolItems.h"
#include "tools/map/developer/ViewerTools.h"

namespace Qelt::Map {

/// Adds the tools of the scene `MapTools` to the list of `DevelopTools`. Without a map, adds only those that do not
/// need one.
class MapTools final : public Component {
    void WhenCreated() override {
        DebugFlag::Initilize();
        DevelopTools::Server = "none";
        StartTask(AddItems());
    }

    Task AddItems() {
        // Wait one frame, because the `MapHost` of the scene loads the map in its first frame.
        co_await Wait::NextFrame();
        ToolItems::AddButton("Overlay", "switch", &MapMgr::InvokePopupDebugUIEvent);
        // This is checked once, so a map that loads later adds no items.
        if (MapMgr::IsLoaded()) {
            Owner().AddComponent<ViewerTools>()->AddItems();
            Owner().AddComponent<TestTools>()->AddItems();
        }
        SceneCatService* const stream = Owner().AddComponent<SceneCatService>().Get();
        ToolItems::AddButton("Stream", "start", Bind(stream, &SceneCatService::initAndWaitForWebCamTexture));
        AddOperations(Owner().AddComponent<TestOp>().Get());
    }

    static void AddOperations(TestOp* operations) {
        // A tap passes the opposite of the stored state. This switch starts off, so its first tap
        // sends true. The focus switch below starts on, so its first tap sends false.
        ToolItems::AddSwitch("SendApplicationPauseMessage", Bind(operations, &TestOp::SendApplicationPauseMessage));
        ToolItems::AddSwitch("SendApplicationFocusMessage", Bind(operations, &TestOp::SendApplicationFocusMessage),
                             /*startsOn=*/true);
        ToolItems::AddButton("SendEnterBackgroundMessage", "send",
                             Bind(operations, &TestOp::SendEnterBackgroundMessage));
        ToolItems::AddButton("SendEnterFoegroundMessage", "send", Bind(operations, &TestOp::SendEnterFoegroundMessage));
        // The text is worked out anew at each call, so it follows the connection. It is only a
        // label and does not decide whether a tap runs the operation.
        const auto onLink = [] { return GameServer::IsConnected() ? "run" : "no server"; };
        ToolItems::AddLiveButton("Reconnect", onLink, Bind(operations, &TestOp::Reconnect));
        ToolItems::AddLiveButton("Disconnect", onLink, Bind(operations, &TestOp::Disconnect));
        ToolItems::AddLiveButton("SaveData", onLink, Bind(operations, &TestOp::SaveData));
    }
};

REGISTER_TYPE(MapTools);

}  // namespace Qelt::Map
