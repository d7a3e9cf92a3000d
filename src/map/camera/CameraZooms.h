#pragma once

#include <optional>

#include "engine/object/Callback.h"
#include "map/camera/CameraAction.h"
#include "map/touch/ITouch.h"

namespace Qelt::Map {

/// The base of zooming actions. They change the zoom amount (`dxf`): the camera's distance to the ground times its
/// field of view. The camera settings determine the distance and the field of view for each amount.
class ZoomActionBase : public CameraAction {
public:
    using CameraAction::CameraAction;

    /// Uses the camera's present position as the start of the next zoom.
    void Reset();
    /// Like `Reset`, and also stops an automatic zoom.
    void Init();

    Vector3 GetCameraPos() const { return cameraPos_; }
    float GetCurrentCameraDxf() const;
    /// Sets the zoom amount to `scrollRate` times the amount at the last `Reset`, clamped to the camera settings. Does
    /// nothing during an automatic zoom.
    void TouchZoomed(Vector2 center, float scrollRate);

    /// Like `GroundInReach`, but with this field of view instead of the camera's own.
    static Vector3 FromScreenToWorldPosition(Vector2 screenPos, float fov);
    /// Places the camera so that it looks at `viewPos` from the current view distance. If `viewPos` is not finite, uses
    /// the present look-at point.
    void SetCameraPosByViewPos(Vector3 viewPos);

    /// Starts an automatic zoom to the amount `dxf`. The duration is in real time, not in game time. Does nothing
    /// during an automatic zoom.
    void SetCameraDxfCurve(float dxf, float milliseconds);
    void AutoZoomToDxf(float targetDXF, float milliseconds) { SetCameraDxfCurve(targetDXF, milliseconds); }
    void SetCameraDxf(float dxf, float milliseconds) { SetCameraDxfCurve(dxf, milliseconds); }
    void SetCameraDxfAtScreenPos(float dxf, float milliseconds, Vector2 /*screenPos*/) {
        SetCameraDxfCurve(dxf, milliseconds);
    }
    /// Returns true in the frame in which the automatic zoom finishes.
    bool UpdateZooming();

    Vector3 GetTargetPosition() override { return cameraPos_; }
    void OnInterrupt() override { autoZoom_.reset(); }

private:
    struct AutoZoom {
        double startTime;
        float seconds;
        float from;
        float to;
    };

    Vector3 cameraPos_;
    float viewDistance_ = 0;
    float startDxf_ = 0;
    std::optional<AutoZoom> autoZoom_;
};

/// Zooms with the mouse wheel, in larger steps when the camera is high.
class CameraScroll final : public ZoomActionBase {
public:
    CameraScroll() : ZoomActionBase(Order::Scroll) {}

    /// If true, ignores further zooming at the minimum and the maximum height.
    bool hasHeightLimit = false;

    /// Enables the action until the first update without a wheel movement.
    void SetScrollInfo(Vector2 /*zoomTargetPos*/, float scrollDelta) {
        if (scrollDelta != 0) Enable();
    }

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override;
};

/// Zooms with two fingers. `MapCameraMgr` uses the derived class `CameraZoomAndPan` instead.
class CameraZoom : public ZoomActionBase {
public:
    CameraZoom() : ZoomActionBase(Order::Zoom) {}

    void OnTouchZoomed(Vector2 center, float scrollRate);
    /// Starts a pinch. `touchDelta` is the distance between the fingers in pixels.
    void InitZooming(float touchDelta);
    void Update(Vector3 cameraPosition) override;
    void OnInterrupt() override;

protected:
    struct Fingers {
        const ITouch& first;
        const ITouch& second;

        float Apart() const { return Distance(first.position(), second.position()); }
    };

    /// Returns the touches that may move the camera if there are exactly two.
    static std::optional<Fingers> TwoFingers();
    /// Zooms and returns true if the distance between the fingers has changed. The zoom lags one change behind the
    /// fingers.
    bool Pinch(const Fingers& fingers);

    struct Pinching {
        float firstDistance;
        float lastDistance;
    };

    std::optional<Pinching> pinching_;
};

/// Pans if two fingers move in about the same direction, and otherwise zooms.
class CameraZoomAndPan final : public CameraZoom {
public:
    bool on = true;
    bool hasHeightLimit = false;

    /// Zooms back to the amount at the last `Reset`, around the centre of the screen.
    void UpdateInertiaZooming();

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override;

private:
    void OnMove(const Fingers& fingers);
    void OnZoom(const Fingers& fingers);

    Vector3 target_;
    bool isPanning_ = false;
};

/// Has no effect, because nothing enables this action.
class CameraMayaZoom final : public CameraAction {
public:
    CameraMayaZoom() : CameraAction(Order::MayaZoom) {}

    Vector3 GetTargetPosition() override { return {}; }
};

/// Changes the camera's height, z position and pitch together.
class CameraCurveZoom final : public CameraAction {
public:
    CameraCurveZoom() : CameraAction(Order::CurveZoom, Source::Code) {}

    /// Does nothing while the action is enabled.
    void StartZooming(float zDistance, float targetHeight, float targetAngle, float duration, Callback<> onReachTarget);

    Vector3 GetTargetPosition() override;
    void OnFinish() override { onReachTarget_(); }
    /// Sets the final pitch, because no other action would finish the rotation.
    void OnInterrupt() override;

private:
    Vector3 start_;
    Vector3 end_;
    float startAngle_ = 0;
    float endAngle_ = 0;
    float duration_ = 0;
    float elapsed_ = 0;
    Callback<> onReachTarget_;
};

}  // namespace Qelt::Map
