/*
 * Switches the whole scene object or just the two renderers, and touches the engine only when a
 * stored flag changes.
 */
#include "battle/units/SpriteVisibleComp.h"

#include "base/SetIfNew.h"
#include "battle/units/TActor.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

void SpriteVisibleComp::Init(Ref<SpriteRenderer> renderer, Ref<SpriteRenderer> shadow) {
    renderer_ = renderer;
    shadow_ = shadow;
    // Takes over the renderer's real state. With a stale flag, the next `SetVisibleSpriteRender`
    // could be skipped as no change.
    visibleSpriteRender_ = renderer->Enabled();
}

void SpriteVisibleComp::SetVisible(bool visible) {
    if (SetIfNew(visible_, visible)) actor.gameObject()->SetActive(visible);
}

void SpriteVisibleComp::SetVisibleSpriteRender(bool visible) {
    if (!renderer_ || !SetIfNew(visibleSpriteRender_, visible)) return;
    renderer_->SetEnabled(visible);
    shadow_->SetEnabled(visible);
}

void SpriteVisibleComp::Dispose() {
    renderer_ = shadow_ = nullptr;
    visible_ = visibleSpriteRender_ = false;
}
