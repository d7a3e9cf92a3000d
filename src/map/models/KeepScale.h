#pragma once

#include "engine/maths/Vector2.h"
#include "engine/object/CallbackList.h"
#include "engine/scene/Component.h"
#include "map/models/KeepScaleConfig.h"

namespace Qelt::Map {

/// Scales its object by the camera's height, and tells when the camera passes the ends of the band of heights in its
/// config. Its user calls `SetInitScale` once the object is placed, and `UpdateScaleImpl` after the camera has moved.
class KeepScale : public Component {
public:
    /// Called with the camera's height, and whether it is going up.
    using LimitHandler = Callback<float, bool>;

    static void Describe(Fields& fields);

    Ref<KeepScaleConfig> config;

    /// The config whose band of heights the updates follow.
    virtual Ref<KeepScaleConfig> GetScaleConfig() const { return config; }
    // All four are 0 without a config.
    virtual float GetMaxCameraHeightWhenCityIsInCenter() const;
    virtual Vector2 GetCameraHeightRange() const;
    float lowerHeight() const { return GetCameraHeightRange().x; }
    float upperHeight() const { return GetScaleConfig() ? GetCameraHeightRange().y + upScaleThresholdDistance_ : 0; }

    /// Only the first call measures the object's own scale.
    void SetInitScale();
    virtual void SetScaleAtHeight(float cameraHeight) = 0;
    /// Scales the object by the camera's height. False without a map or a config, and while the camera stays above the
    /// band.
    bool UpdateScaleImpl();
    float CalculateObjectScaleAtHeight(float cameraHeight) const;

    virtual void AddPassUpperHeightLimitEvent(LimitHandler handler) { passUpperHeightLimit_.Add(std::move(handler)); }
    virtual void RemovePassUpperHeightLimitEvent(const LimitHandler& handler) { passUpperHeightLimit_.Remove(handler); }
    virtual void AddPassLowerHeightLimitEvent(LimitHandler handler) { passLowerHeightLimit_.Add(std::move(handler)); }
    virtual void RemovePassLowerHeightLimitEvent(const LimitHandler& handler) { passLowerHeightLimit_.Remove(handler); }

protected:
    virtual void MeasureInitScale();

    /// The camera's height at the latest update; 0 for none, which counts as coming from above.
    float lastCameraHeight_ = 0;
    /// The upper limit lies this far above the band.
    float upScaleThresholdDistance_ = 0;
    /// 0 until it is measured.
    float prefabInitScale_ = 0;

private:
    void TriggerScaleEvent(float cameraHeight) const;

    CallbackList<float, bool> passUpperHeightLimit_;
    CallbackList<float, bool> passLowerHeightLimit_;
};

/// A building that covers a number of grid cells, and grows evenly from one end of the buildings' band to the other.
class KeepScaleByGrid : public KeepScale {
public:
    static void Describe(Fields& fields);

    /// The radius of the model as it was made.
    float objectResourceRadius = 0;
    float objectGridCount = 0;
    /// The building's radius at the upper end of the band; with 0 it keeps its size on the screen.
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

/// A building that keeps its size on the screen, or grows on it by up to `maxDeltaScale` over its own config's band.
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

/// A `KeepScaleBySize` that follows the camera by itself.
class KeepScaleByUpdate : public KeepScaleBySize {
public:
    void WhenEnabled() override { SetInitScale(); }
    void WhenDisabled() override { lastCameraHeight_ = 0; }
    void EachFrame() override;
};

}  // namespace Qelt::Map
