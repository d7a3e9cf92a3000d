#pragma once

#include <optional>

#include "engine/object/Callback.h"
#include "map/camera/CameraAction.h"
#include "map/touch/ITouch.h"

namespace Qelt::Map {

/// What all zooming actions share. A zoom changes the zoom amount, of which the camera setting makes a distance and a
/// field of view; the camera then stands that far from the view centre.
class ZoomActionBase : public CameraAction {
public:
    using CameraAction::CameraAction;

    /// Takes the camera as it is for what touch zooms count from.
    void Reset();
    /// Like `Reset`, and also ends an automatic zoom.
    void Init();

    Vector3 GetCameraPos() const { return cameraPos_; }
    float GetCurrentCameraDxf() const;
    /// Zooms to `scrollRate` times the amount at the last `Reset`. Ignored during an automatic zoom.
    void TouchZoomed(Vector2 center, float scrollRate);

    /// The ground at a screen point, were the camera to have this field of view.
    static Vector3 FromScreenToWorldPosition(Vector2 screenPos, float fov);
    /// Wants the camera at its distance from that point, or from the view centre if the point is nowhere.
    void SetCameraPosByViewPos(Vector3 viewPos);

    /// Starts an automatic zoom about the view centre, which takes real time. Ignored while one is running.
    void SetCameraDxfCurve(float dxf, float milliseconds);
    void AutoZoomToDxf(float targetDXF, float milliseconds) { SetCameraDxfCurve(targetDXF, milliseconds); }
    void SetCameraDxf(float dxf, float milliseconds) { SetCameraDxfCurve(dxf, milliseconds); }
    void SetCameraDxfAtScreenPos(float dxf, float milliseconds, Vector2 /*screenPos*/) {
        SetCameraDxfCurve(dxf, milliseconds);
    }
    /// True in the frame in which the automatic zoom ends.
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

/// Zooms by the mouse wheel, whose notches grow with the height.
class CameraScroll final : public ZoomActionBase {
public:
    CameraScroll() : ZoomActionBase(Order::Scroll) {}

    /// Whether it stops at the present least height too, and not only at the setting's.
    bool hasHeightLimit = false;

    /// Has the action propose its position in this frame.
    void SetScrollInfo(Vector2 /*zoomTargetPos*/, float scrollDelta) {
        if (scrollDelta != 0) Enable();
    }

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override;
};

/// A plain pinch. The manager has `CameraZoomAndPan` in its place.
class CameraZoom : public ZoomActionBase {
public:
    CameraZoom() : ZoomActionBase(Order::Zoom) {}

    void OnTouchZoomed(Vector2 center, float scrollRate);
    /// Begins a pinch with the fingers that far apart.
    void InitZooming(float touchDelta);
    void Update(Vector3 cameraPosition) override;
    void OnInterrupt() override;

protected:
    struct Fingers {
        const ITouch& first;
        const ITouch& second;

        float Apart() const { return Distance(first.position(), second.position()); }
    };

    /// The two fingers that may move the camera; nothing if more or fewer may.
    static std::optional<Fingers> TwoFingers();
    /// Returns whether it zoomed. The zoom is always one step behind the fingers.
    bool Pinch(const Fingers& fingers);

    struct Pinching {
        float firstDistance;
        float lastDistance;
    };

    std::optional<Pinching> pinching_;
};

/// Two fingers: moving the same way they pan, and otherwise they pinch.
class CameraZoomAndPan final : public CameraZoom {
public:
    bool on = true;
    bool hasHeightLimit = false;

    /// Zooms about the middle of the screen, by a rate that has come to rest at 1.
    void UpdateInertiaZooming();

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override;

private:
    void OnMove(const Fingers& fingers);
    void OnZoom(const Fingers& fingers);

    Vector3 target_;
    bool isPanning_ = false;
};

/// Holds its place in the order, and never moves the camera.
class CameraMayaZoom final : public CameraAction {
public:
    CameraMayaZoom() : CameraAction(Order::MayaZoom) {}

    Vector3 GetTargetPosition() override { return {}; }
};

/// Takes the camera to another height and pitch at once. It turns the root itself.
class CameraCurveZoom final : public CameraAction {
public:
    CameraCurveZoom() : CameraAction(Order::CurveZoom) {}

    /// Ignored while such a zoom is running.
    void StartZooming(float zDistance, float targetHeight, float targetAngle, float duration, Callback<> onReachTarget);

    Vector3 GetTargetPosition() override;
    void OnFinish() override { onReachTarget_(); }
    /// Leaves the camera with the pitch of the end; half a tilt would stay.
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
