#pragma once

#include "ui/actions/Tint.h"
#include "ui/actions/UIAction.h"

namespace Qelt {

/// Fades the alpha of one component of the target. If the target has no suitable component, logs a warning and changes
/// nothing.
class FadeAction : public UICostantAction {
public:
    enum class From { Present, Transparent };
    using Finder = Tint (*)(SceneObject& target);

    FadeAction(Finder find, From from, float destination, float time)
        : UICostantAction(time), find_(find), from_(from), destination_(destination) {}

private:
    void Capture(SceneObject& target) override;
    void Apply(float progress) override;

    Finder find_;
    From from_;
    float origin_ = 0;
    float destination_;
    Tint tint_;
};

/// Fades in one component of the target:
/// - with a canvas group: the sprite renderer or, if there is none, the canvas group;
/// - without a canvas group: the graphic or, if there is none, the sprite renderer.
struct FadeIn : Cloneable<FadeIn, FadeAction> {
    explicit FadeIn(float time);
};

/// Fades out the first of these components that the target has: sprite renderer, canvas group, graphic.
struct FadeOut : Cloneable<FadeOut, FadeAction> {
    explicit FadeOut(float time);
};

/// Fades the target's graphic or, if there is none, its sprite renderer, from 0 to `fadeValue`.
struct FadeTo : Cloneable<FadeTo, FadeAction> {
    FadeTo(float time, float fadeValue);
};

/// Sets the alpha of the target's sprite renderer or, if there is none, of its graphic, without an animation.
struct AlphaSet : Cloneable<AlphaSet, FadeAction> {
    explicit AlphaSet(float alpha);
};

/// Fades the canvas group from 0 to 1. Adds the group if it is missing.
struct FadeInAll : Cloneable<FadeInAll, FadeAction> {
    explicit FadeInAll(float time);
};

/// Fades the canvas group to 0. Adds the group if it is missing.
struct FadeOutAll : Cloneable<FadeOutAll, FadeAction> {
    explicit FadeOutAll(float time);
};

/// Fades the canvas group to `alpha`. Adds the group if it is missing.
struct AlphaAllTo : Cloneable<AlphaAllTo, FadeAction> {
    AlphaAllTo(float alpha, float time);
};

/// Changes the colour and the alpha of the target's sprite renderer or, if there is none, of its graphic.
class ColorTo : public Cloneable<ColorTo, UICostantAction> {
public:
    ColorTo(Color targetColor, float time) : Cloneable(time), destination_(targetColor) {}

private:
    void Capture(SceneObject& target) override;
    void Apply(float progress) override;

    Color origin_;
    Color destination_;
    Tint tint_;
};

}  // namespace Qelt
