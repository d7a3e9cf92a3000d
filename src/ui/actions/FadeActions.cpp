/*
 * Animates alpha or colour through a `Tint`, which hides the kind of component behind it. Each
 * fade is only a set of constructor arguments: a function that picks the component, the starting
 * alpha, the final alpha and the time. The component is looked up in `Capture` and kept for the
 * later `Apply` calls, so a component added in between is not noticed.
 */
#include "ui/actions/FadeActions.h"

#include "base/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/CanvasGroup.h"

namespace Qelt {
namespace {

using Kind = Tint::Kind;

constexpr std::string_view kNoGraphic = "MoveTo Action Need Text ,Image,RawImage component.";
constexpr std::string_view kNoGraphicOrGroup = "MoveTo Action Need Text ,Image,RawImage CanvasGroup component.";

// Returns an empty tint unchanged. The action then still runs for its full time, because an empty
// tint ignores writes.
Tint OrWarning(Tint tint, std::string_view warning) {
    if (!tint) Log::Warning(warning);
    return tint;
}

Tint ForFadingIn(SceneObject& target) {
    // With a group present this search cannot come back empty, so it needs no warning. It leaves
    // out the graphic, so that the fade acts on the group instead.
    if (target.GetComponent<CanvasGroup>()) return Tint(target, {Kind::Sprite, Kind::Group});
    return OrWarning(Tint(target, {Kind::Graphic, Kind::Sprite}), kNoGraphicOrGroup);
}

Tint ForFadingOut(SceneObject& target) {
    return OrWarning(Tint(target, {Kind::Sprite, Kind::Group, Kind::Graphic}), kNoGraphicOrGroup);
}

Tint GraphicOrSprite(SceneObject& target) { return OrWarning(Tint(target, {Kind::Graphic, Kind::Sprite}), kNoGraphic); }

Tint SpriteOrGraphic(SceneObject& target) { return OrWarning(Tint(target, {Kind::Sprite, Kind::Graphic}), kNoGraphic); }

Tint WholeGroup(SceneObject& target) {
    // Must come before the search, which would otherwise find nothing on a target without a group.
    target.GetOrAddComponent<CanvasGroup>();
    return Tint(target, {Kind::Group});
}

}  // namespace

void FadeAction::Capture(SceneObject& target) {
    tint_ = find_(target);
    // Written before the alpha is read back, so the fade starts from 0. For `From::Present` the
    // current alpha is the start: `AlphaAllTo` with 0.2 on a group at 0.8 is at 0.5 when the
    // progress is 0.5.
    if (from_ == From::Transparent) tint_.SetAlpha(0);
    origin_ = tint_.Get().a;
}

void FadeAction::Apply(float progress) { tint_.SetAlpha(Maths::Lerp(origin_, destination_, progress)); }

FadeIn::FadeIn(float time) : Cloneable(ForFadingIn, From::Transparent, 1, time) {}
FadeOut::FadeOut(float time) : Cloneable(ForFadingOut, From::Present, 0, time) {}
FadeTo::FadeTo(float time, float fadeValue) : Cloneable(GraphicOrSprite, From::Transparent, fadeValue, time) {}
AlphaSet::AlphaSet(float alpha) : Cloneable(SpriteOrGraphic, From::Transparent, alpha, 0) {}
FadeInAll::FadeInAll(float time) : Cloneable(WholeGroup, From::Transparent, 1, time) {}
FadeOutAll::FadeOutAll(float time) : Cloneable(WholeGroup, From::Present, 0, time) {}
AlphaAllTo::AlphaAllTo(float alpha, float time) : Cloneable(WholeGroup, From::Present, alpha, time) {}

void ColorTo::Capture(SceneObject& target) {
    tint_ = SpriteOrGraphic(target);
    origin_ = tint_.Get();
}

void ColorTo::Apply(float progress) { tint_.Set(Lerp(origin_, destination_, progress)); }

}  // namespace Qelt
