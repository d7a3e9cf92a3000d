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

/// From 0 to 1: the graphic if there is no canvas group, else the sprite renderer, else the group.
struct FadeIn : Cloneable<FadeIn, FadeAction> {
    explicit FadeIn(float time);
};

/// To 0: the sprite renderer, else the canvas group, else the graphic.
struct FadeOut : Cloneable<FadeOut, FadeAction> {
    explicit FadeOut(float time);
};

/// From 0: the graphic, else the sprite renderer.
struct FadeTo : Cloneable<FadeTo, FadeAction> {
    FadeTo(float time, float fadeValue);
};

/// As it starts: the sprite renderer, else the graphic.
struct AlphaSet : Cloneable<AlphaSet, FadeAction> {
    explicit AlphaSet(float alpha);
};

// These three fade the canvas group, and add one for good where there is none.
struct FadeInAll : Cloneable<FadeInAll, FadeAction> {
    explicit FadeInAll(float time);
};

struct FadeOutAll : Cloneable<FadeOutAll, FadeAction> {
    explicit FadeOutAll(float time);
};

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
