#pragma once

#include "engine/maths/Vector2.h"
#include "engine/object/CallbackList.h"
#include "engine/scene/Component.h"
#include "map/models/KeepScaleConfig.h"

namespace Qelt::Map {

/// Changes the scale of its scene object with the camera's height, within a band of heights. Raises an event when the
/// camera crosses `lowerHeight` or `upperHeight`. Call `SetInitScale` after placing the object, and `UpdateScaleImpl`
/// after moving the camera.
class KeepScale : public Component {
public:
    /// Arguments: the camera's height, and whether the camera is rising.
    using LimitHandler = Callback<float, bool>;

    static void Describe(Fields& fields);

    Ref<KeepScaleConfig> config;

    /// The config that defines `lowerHeight` and `upperHeight`.
    virtual Ref<KeepScaleConfig> GetScaleConfig() const { return config; }

    // The following four functions return 0 if there is no config.

    virtual float GetMaxCameraHeightWhenCityIsInCenter() const;
    virtual Vector2 GetCameraHeightRange() const;
    float lowerHeight() const { return GetCameraHeightRange().x; }
    float upperHeight() const { return GetScaleConfig() ? GetCameraHeightRange().y + upScaleThresholdDistance_ : 0; }

    /// Scales the object for the present camera height. The first scaling also measures the object's own scale. Does
    /// nothing if there is no map, no map camera or no `config`.
    void SetInitScale();
    virtual void SetScaleAtHeight(float cameraHeight) = 0;
    /// Scales the object for the present camera height. Returns false and does nothing if there is no map or no config,
    /// or if the camera stays above `upperHeight`.
    bool UpdateScaleImpl();
    float CalculateObjectScaleAtHeight(float cameraHeight) const;

    virtual void AddPassUpperHeightLimitEvent(LimitHandler handler) { passUpperHeightLimit_.Add(std::move(handler)); }
    virtual void RemovePassUpperHeightLimitEvent(const LimitHandler& handler) { passUpperHeightLimit_.Remove(handler); }
    virtual void AddPassLowerHeightLimitEvent(LimitHandler handler) { passLowerHeightLimit_.Add(std::move(handler)); }
    virtual void RemovePassLowerHeightLimitEvent(const LimitHandler& handler) { passLowerHeightLimit_.Remove(handler); }

protected:
    virtual void MeasureInitScale();

    /// The camera's height at the last scaling. `SetInitScale` clamps this height to the range of heights in `config`.
    /// Set to 0 to raise the event for `lowerHeight` in the next `UpdateScaleImpl`.
    float lastCameraHeight_ = 0;
    /// `upperHeight` is the config's `maximumCameraHeight` plus this distance.
    float upScaleThresholdDistance_ = 0;
    /// 0 until it has been measured.
    float prefabInitScale_ = 0;

private:
    void TriggerScaleEvent(float cameraHeight) const;

    /// The object's own scale at the first call of `SetInitScale`. 0 before that call.
    float measuredScale_ = 0;
    bool isRaisingEvents_ = false;
    CallbackList<float, bool> passUpperHeightLimit_;
    CallbackList<float, bool> passLowerHeightLimit_;
};

/// Scales a building that is `objectGridCount` grid cells wide. The scale changes linearly while the camera rises
/// through the band of heights in `GetScaleConfig`.
class KeepScaleByGrid : public KeepScale {
public:
    static void Describe(Fields& fields);

    /// The radius of the model before this component scales it.
    float objectResourceRadius = 0;
    float objectGridCount = 0;
    /// The building's approximate radius when the camera is at the upper end of the band of heights. If 0, the building
    /// keeps approximately the same size on the screen.
    float objectMaxSizeInGameRadius = 0;

    Ref<KeepScaleConfig> GetScaleConfig() const override;
    virtual float GetGridSize() const { return 1; }
    float GetScaleAtHeight(float cameraHeight) const;
    void SetScaleAtHeight(float cameraHeight) override;

protected:
    void MeasureInitScale() override;

private:
    float RadiusOnGrid() const { return objectGridCount * GetGridSize() / 2; }

    float objectMinScale_ = 0;
    float objectMaxScale_ = 0;
};

/// Scales a building so that it keeps its size on the screen. If `useDeltaScale_` is set, the building also grows while
/// the camera rises, up to 1 + `maxDeltaScale` times this size.
class KeepScaleBySize : public KeepScale {
public:
    static void Describe(Fields& fields);

    float maxDeltaScale = 0;

    Ref<KeepScaleConfig> GetScaleConfig() const override;
    virtual float GetGridSize() const { return 1; }
    void SetScaleAtHeight(float cameraHeight) override;

protected:
    bool useDeltaScale_ = false;
};

class KeepScaleByUpdate : public KeepScaleBySize {
public:
    void WhenEnabled() override { SetInitScale(); }
    void WhenDisabled() override { lastCameraHeight_ = 0; }
    void EachFrame() override;
};

}  // namespace Qelt::Map
