/*
 * Runs the map camera's actions once a frame and turns their result into one move of the camera
 * root. Local actions go first and place the camera under its root. Global actions then hand a
 * proposed position down a sorted list, and the final proposal is clamped, checked against the
 * border and passed to the listener. The lists, settings and current proposal live in `gSteering`,
 * while the root, camera and heights live in `CameraRig`. `Init` must find a camera before
 * `Update` does anything.
 */
#include "map/camera/MapCameraMgr.h"

#include <algorithm>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "map/camera/CameraDrag.h"
#include "map/camera/CameraLimits.h"
#include "map/camera/CameraMoves.h"
#include "map/camera/CameraNudges.h"
#include "map/camera/CameraZooms.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/CameraRig.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

namespace {

constexpr float kCameraRadius = 1;
constexpr float kBorderRadius = 3670;
constexpr float kFarClipOffset = 10;
constexpr int kHistorySize = 5;

/// The result of the actions that have run in this frame.
struct Proposal {
    Vector3 position;
    // Decides whether the local actions' result is applied. The global pass relies on
    // `changesViewCenter` instead.
    bool anyEnabled = false;
    bool changesViewCenter = false;
    bool isCommanded = false;
    /// True if a callback has called `Stop`. The map may have been unloaded or replaced.
    bool isVoid = false;
};

/// Camera actions in the order of their updates.
class CameraActionList {
public:
    void Add(std::shared_ptr<CameraAction> action) {
        if (Find(typeid(*action))) return;
        // Inserts before the first listed action that compares greater, so actions that compare
        // equal stay in the order in which they were added.
        const auto place = std::ranges::find_if(
            actions_, [&](const auto& listed) { return ComapreCameraAction::Compare(*action, *listed) < 0; });
        actions_.insert(place, std::move(action));
    }

    CameraAction* Find(const std::type_info& type) const {
        // Compares the exact dynamic class. A search for `CameraZoom` returns null even if the
        // derived `CameraZoomAndPan` is listed.
        const auto found = std::ranges::find_if(actions_, [&](const auto& action) { return typeid(*action) == type; });
        return found == actions_.end() ? nullptr : found->get();
    }

    /// Each action receives the position that the previous actions have chosen. A callback may clear the list during
    /// the loop.
    void Run(Proposal& proposal) {
        // Collects the axes of all enabled actions so far. If one action owns bit 1 and the next
        // owns bit 2, the actions after them are tested against 3.
        int ownedAxes = 0;
        for (size_t index = 0; index < actions_.size(); ++index) {
            // The copied pointer keeps the action alive if its callback clears the list. The loop
            // uses an index and rereads the size for the same reason: iterators would dangle, but
            // an empty list simply ends the loop.
            const std::shared_ptr<CameraAction> action = actions_[index];
            const bool wasEnabled = action->enabled();
            action->Update(proposal.position);
            if (action->enabled()) {
                const Vector3 position = action->GetTargetPosition();
                // A target that is not finite leaves the earlier position in place, but the action
                // still claims its axes.
                if (Utils::IsFinite(position)) proposal.position = position;
                proposal.anyEnabled = true;
                proposal.changesViewCenter |= action->affectViewCenter;
                proposal.isCommanded |= action->isCommanded();
                ownedAxes |= static_cast<int>(action->ownAxis);
                DisableFrom(index + 1, ownedAxes);
            }
            // Runs after the position is stored, so a callback that asks for the updated position
            // gets this action's result. `wasEnabled` keeps an action that was idle before its
            // update from finishing again.
            if (wasEnabled && action->isFinished()) Guard([&] { action->OnFinish(); });
            // The flag works for one frame, because reading it also resets it. The later actions
            // miss this update but are not interrupted by it.
            if (std::exchange(action->blockOtherActions, false) || proposal.isVoid) break;
        }
    }

    void Clear() {
        InterruptAll();
        // The list is emptied before the first `OnDestroy`, so code called from there no longer
        // finds any of these actions.
        for (const auto& action : std::exchange(actions_, {})) action->OnDestroy();
    }

    void DisableFrom(size_t first, int ownedAxes) {
        // `first` may lie past the end, for example after the last action has run. `subspan`
        // requires an offset within the list, so it is limited to the size.
        for (const auto& action : std::span(actions_).subspan(std::min(first, actions_.size()))) {
            // One shared axis is enough: an action that moves along bits 2 and 4 is interrupted if
            // only bit 4 is owned.
            if (!action->ignoreAxis && (static_cast<int>(action->moveAxis) & ownedAxes)) Interrupt(*action);
        }
    }

    void InterruptAll() {
        for (const auto& action : actions_) Interrupt(*action);
    }

private:
    static void Interrupt(CameraAction& action) {
        // Skipping idle actions means that `OnInterrupt` runs only for an action that was really
        // active.
        if (!action.enabled()) return;
        action.Disable();
        action.OnInterrupt();
    }

    std::vector<std::shared_ptr<CameraAction>> actions_;
};

struct Steering {
    CameraActionList globalActions;
    CameraActionList localActions;
    MapCameraMgr::PositionListener listener;
    /// Only set while the global actions run.
    std::optional<Proposal> proposal;
    CameraStatistics statistics{kHistorySize};

    bool settingsLoaded = false;
    MapCameraSetting normalSetting;
    MapCameraSetting firstTimeSetting;
    // Points into this same object, so a `Steering` must not be copied or moved.
    const MapCameraSetting* setting = &normalSetting;

    Ref<MapCameraBorderClampByCurve> clamp;
    float clampedMapWidth = 0;
};

Immortal<Steering> gSteering;

template <class... Actions>
void AddGlobalActions() {
    (MapCameraMgr::AddGlobalAction(std::make_shared<Actions>()), ...);
}

}  // namespace

void MapCameraMgr::Init(Ref<SceneObject> cameraRoot) {
    CameraRig& rig = CameraRig::Get();
    if (rig.camera) return;
    // Removes the actions left over from a camera that no longer exists. Otherwise `Add` would
    // reject the new actions as duplicates and keep the old ones.
    Uninit();
    rig.Attach(cameraRoot);
    if (!rig.camera) return Log::Error("The map's camera root has no \"MainCamera\"");

    Steering& steering = *gSteering;
    // The settings files are loaded only by the first `Init` that finds a camera. Later calls
    // reuse them.
    if (!std::exchange(steering.settingsLoaded, true)) {
        steering.normalSetting.Load("Assets/Res/config/camera_setting.bytes");
        steering.firstTimeSetting.Load("Assets/Res/config/camera_setting_fte.bytes");
    }
    // Must follow the loading, because it copies the height limits into the rig.
    // `currentMinimumHeight` below also depends on the chosen setting.
    UseFTECameraSetting(false);
    rig.buildingScaleConfig = buildingScaleConfig();
    currentMinimumHeight = cameraSetting().cameraMinHeight();
    enableUpdateClipPlane = true;
    steering.statistics = CameraStatistics(kHistorySize);

    AddGlobalActions<CameraCurveZoom, CameraMoveToTargetInstantly, CameraMoveToTarget, CameraMoveToTargetRev,
                     CameraMoveStraightToTarget, CameraMayaZoom, CameraScroll, CameraDrag, CameraZoomAndPan,
                     CameraFollowTarget, CameraHeightChange, CameraCollisionResolve, CameraKeyboardMovement>();
    AddLocalAction(std::make_shared<CameraShake>());
}

void MapCameraMgr::Uninit() {
    // The actions are cleared while the rig is still attached, because an interrupted action may
    // still adjust the camera, as `CameraCurveZoom` does with its pitch. The listener and the
    // loaded settings are kept.
    gSteering->globalActions.Clear();
    gSteering->localActions.Clear();
    gSteering->clamp = nullptr;
    CameraRig::Get().Detach();
}

void MapCameraMgr::Stop() {
    gSteering->globalActions.InterruptAll();
    // Makes `Run` leave its loop and `Update` return before it uses the map. Outside the global
    // pass there is no proposal to mark.
    if (gSteering->proposal) gSteering->proposal->isVoid = true;
}

void MapCameraMgr::Update() {
    Steering& steering = *gSteering;
    if (!MapCamera()) return;
    Proposal offset{MapCamera()->Owner().Position()};
    steering.localActions.Run(offset);
    if (offset.anyEnabled) MapCamera()->Owner().SetLocalPosition(offset.position);

    const Vector3 start = MapCameraRoot()->Position();
    const Quaternion startTurn = MapCameraRoot()->Rotation();
    // Save `clampBorder`, because a move that finishes in this frame resets the flag. The move's last position must be
    // clamped with the saved value.
    const bool narrowed = clampBorder;
    // The proposal is stored in `steering` so that `Stop`, `isCommanded` and
    // `updatedCameraPosition` can reach it from inside an action or callback.
    steering.globalActions.Run(steering.proposal.emplace(start));
    const Proposal proposal = *std::exchange(steering.proposal, std::nullopt);
    // Callbacks may have removed the camera or the map, and `MoveCamera` needs both.
    if (proposal.isVoid || !MapCamera() || !Map::currentMap()) return;

    // An action may also rotate the root, which changes the look-at point.
    const bool hasMoved = proposal.position != start || !Identical(MapCameraRoot()->Rotation(), startTurn);
    if (proposal.changesViewCenter && hasMoved) MoveCamera(proposal.position, narrowed);
    if (enableUpdateClipPlane) MapCameraClipPlaneUpdate::UpdateClipPlane(kFarClipOffset);
    // Also records frames without a move, after the listener has had its chance to move the root.
    steering.statistics.Add(MapCameraRoot()->Position());
}

void MapCameraMgr::MoveCamera(Vector3 cameraTargetPos, bool narrowed) {
    const Map& map = Map::Current();
    const Vector3 last = MapCameraRoot()->Position();
    // Clamping comes first, so the collision check tests the path to the position that the clamp
    // allows, not to the raw proposal.
    const Vector3 position = MapCameraBorderCollisionCheck::CheckCollision(
        last, ClampPosition(cameraTargetPos, narrowed), kCameraRadius, kBorderRadius, map.data().borderHeight);
    if (!Utils::IsFinite(position)) return;

    cameraSetting().SetCameraFOV(position.y);
    gSteering->listener(Map::GetViewCenterFromCamera(*MapCamera(), position), position.y,
                        map.CalculateCameraZoom(position.y));
    // The heights change only after the listener returns. In a move from 30 to 28, the listener
    // still reads the height stored by the previous move; afterwards the current height is 28 and
    // the last one 30.
    CameraRig::Get().currentHeight = position.y;
    CameraRig::Get().lastHeight = last.y;
}

Vector3 MapCameraMgr::ClampPosition(Vector3 target, bool narrowed) {
    Steering& steering = *gSteering;
    const float mapWidth = Map::Current().mapWidth();
    // Sets the clamp up again after `Uninit` or when the map's width changes. A map 1200 wide
    // passes 600 as the half width.
    if (!steering.clamp || steering.clampedMapWidth != mapWidth) {
        steering.clamp = MapCameraRoot()->GetOrAddComponent<MapCameraBorderClampByCurve>();
        steering.clamp->Init(cameraSetting().cameraMinHeight(), cameraSetting().cameraMaxHeight(), mapWidth / 2);
        steering.clampedMapWidth = mapWidth;
    }
    return steering.clamp->ClampPosition(target, narrowed);
}

Ref<SceneObject> MapCameraMgr::MapCameraRoot() { return CameraRig::Get().root; }
Ref<Camera> MapCameraMgr::MapCamera() { return CameraRig::Get().camera; }
float MapCameraMgr::currentCameraHeight() { return CameraRig::Get().currentHeight; }
float MapCameraMgr::lastCameraHeight() { return CameraRig::Get().lastHeight; }
bool MapCameraMgr::isCommanded() { return gSteering->proposal && gSteering->proposal->isCommanded; }
Vector3 MapCameraMgr::updatedCameraPosition() {
    // A void proposal is ignored in favour of the root's real position. Without a root the result
    // is a zero vector.
    if (const auto& proposal = gSteering->proposal; proposal && !proposal->isVoid) return proposal->position;
    return MapCameraRoot() ? MapCameraRoot()->Position() : Vector3();
}

const CameraStatistics& MapCameraMgr::statistics() { return gSteering->statistics; }

const MapCameraSetting& MapCameraMgr::cameraSetting() { return *gSteering->setting; }
Ref<KeepScaleConfig> MapCameraMgr::buildingScaleConfig() { return gSteering->normalSetting.buildingScaleConfig(); }

void MapCameraMgr::UseFTECameraSetting(bool use) {
    gSteering->setting = use ? &gSteering->firstTimeSetting : &gSteering->normalSetting;
    CameraRig::Get().heightRange = {cameraSetting().cameraMinHeight(), cameraSetting().cameraMaxHeight()};
    // Looks up the setting at each call, whereas `heightRange` above is a copy that is refreshed
    // only here.
    CameraRig::Get().fovAtHeight = [](float height) { return cameraSetting().GetFOVAtHeight(height); };
}

float MapCameraMgr::GetCameraHeight(std::string_view cameraSettingName) {
    const CameraHeightSetting* entry = cameraSetting().GetCameraHeightSetting(cameraSettingName);
    return entry ? entry->cameraHeight : 0;
}

float MapCameraMgr::GetCameraZoom(std::string_view cameraSettingName) {
    // Returns 0 without a map. With a map, an unknown name gives the zoom for height 0.
    return Map::currentMap() ? Map::Current().CalculateCameraZoom(GetCameraHeight(cameraSettingName)) : 0;
}

void MapCameraMgr::SetCameraPositionChangingListener(PositionListener listener) {
    gSteering->listener = std::move(listener);
}

void MapCameraMgr::RegisterTapGestureCallback(GestureManager::Listener callback) {
    // `Uninit` does not remove this callback, so its owner must unregister it.
    GestureManager::RegisterGestureListener(GestureType::kOneFingerTap, std::move(callback));
}

void MapCameraMgr::UnregisterTapGestureCallback(const GestureManager::Listener& callback) {
    GestureManager::UnregisterGestureListener(GestureType::kOneFingerTap, callback);
}

void MapCameraMgr::AddGlobalAction(std::shared_ptr<CameraAction> action) {
    // Adding during `Run` could shift the running action to the next index and update it twice.
    gSteering->globalActions.Add(std::move(action));
}
void MapCameraMgr::AddLocalAction(std::shared_ptr<CameraAction> action) {
    gSteering->localActions.Add(std::move(action));
}
void MapCameraMgr::DisableGlobalActions(int startIndex, CameraMoveAxis ownedAxis) {
    // A negative index must become 0 before its conversion to `size_t`. Otherwise -1 would turn
    // into a huge offset, be cut to the list's size and disable nothing.
    gSteering->globalActions.DisableFrom(std::max(startIndex, 0), static_cast<int>(ownedAxis));
}

void MapCameraMgr::DisableLocalActions(int startIndex, CameraMoveAxis ownedAxis) {
    gSteering->localActions.DisableFrom(std::max(startIndex, 0), static_cast<int>(ownedAxis));
}

CameraAction* MapCameraMgr::FindGlobalAction(const std::type_info& type) { return gSteering->globalActions.Find(type); }
CameraAction* MapCameraMgr::FindLocalAction(const std::type_info& type) { return gSteering->localActions.Find(type); }

}  // namespace Qelt::Map
