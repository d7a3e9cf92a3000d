/*
 * Gives three unrelated component types one colour interface. The constructor keeps a single
 * component, and `Get` and `Set` find out its type by casting, so callers need not know what they
 * are fading.
 */
#include "ui/actions/Tint.h"

#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/graphics/Graphic.h"

namespace Qelt {

Tint::Tint(const SceneObject& object, std::initializer_list<Kind> kinds) {
    for (const Kind kind : kinds) {
        if (kind == Kind::Graphic) component_ = object.GetComponent<Graphic>();
        if (kind == Kind::Sprite) component_ = object.GetComponent<SpriteRenderer>();
        if (kind == Kind::Group) component_ = object.GetComponent<CanvasGroup>();
        // The order of `kinds` is the priority: later kinds are not looked up once a component is
        // found.
        if (component_) return;
    }
}

Color Tint::Get() const {
    // A group has only an alpha, so white stands in for the colour. `Set` drops the colour part
    // again.
    if (const auto group = component_.As<CanvasGroup>()) return Color::White().WithAlpha(group->Alpha());
    if (const auto graphic = component_.As<Graphic>()) return graphic->DrawColor();
    if (const auto renderer = component_.As<SpriteRenderer>()) return renderer->color;
    return Color::White();
}

void Tint::Set(Color color) const {
    if (const auto group = component_.As<CanvasGroup>()) return group->SetAlpha(color.a);
    if (const auto graphic = component_.As<Graphic>()) return graphic->SetDrawColor(color);
    if (const auto renderer = component_.As<SpriteRenderer>()) renderer->color = color;
}

}  // namespace Qelt
