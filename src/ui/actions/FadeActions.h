#pragma once

#include "ui/actions/Tint.h"
#include "ui/actions/UIAction.h"

namespace Qelt {

/// Takes an alpha of the target to a destination. Without anything to fade it warns and only lets its time pass.
class FadeAction : public UICostantAction {
public:
    enum class From { Present, Transparent };
    /// Chooses what is faded.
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

/// Fades from 0 to 1: the graphic if there is no canvas group, else the sprite renderer, else the group.
struct FadeIn : Cloneable<FadeIn, FadeAction> {
    explicit FadeIn(float time);
};

/// Fades to 0: the sprite renderer, else the canvas group, else the graphic.
struct FadeOut : Cloneable<FadeOut, FadeAction> {
    explicit FadeOut(float time);
};

/// Fades from 0: the graphic, else the sprite renderer.
struct FadeTo : Cloneable<FadeTo, FadeAction> {
    FadeTo(float time, float fadeValue);
};

/// Sets the alpha as it starts, on the sprite renderer, else the graphic.
struct AlphaSet : Cloneable<AlphaSet, FadeAction> {
    explicit AlphaSet(float alpha);
};

/// Fades the canvas group from 0 to 1. Adds one for good where there is none.
struct FadeInAll : Cloneable<FadeInAll, FadeAction> {
    explicit FadeInAll(float time);
};

/// Fades the canvas group to 0. Adds one for good where there is none.
struct FadeOutAll : Cloneable<FadeOutAll, FadeAction> {
    explicit FadeOutAll(float time);
};

/// Fades the canvas group to `alpha`. Adds one for good where there is none.
struct AlphaAllTo : Cloneable<AlphaAllTo, FadeAction> {
    AlphaAllTo(float alpha, float time);
};

/// All four channels of the sprite renderer, else of the graphic.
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
