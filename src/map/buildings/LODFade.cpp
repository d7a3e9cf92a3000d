/*
 * Derives an alpha from the camera's height and applies it to a cached list of renderers, together
 * with depth writing and shadow casting. `Init` must run first, because it fills the list and
 * registers with the manager; destruction removes that registration.
 */
#include "map/buildings/LODFade.h"

#include "base/FieldCodecs.h"
#include "map/buildings/BuildingLODManager.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

REGISTER_TYPE(FadeConfig);
REGISTER_TYPE(LODFade);

void FadeConfig::Describe(Fields& fields) {
    fields.Field("minCameraHeight", &FadeConfig::minCameraHeight);
    fields.Field("maxCameraHeight", &FadeConfig::maxCameraHeight);
    fields.Field("minAlpha", &FadeConfig::minAlpha);
}

void LODFade::Describe(Fields& fields) {
    fields.Field("config", &LODFade::config);
    fields.Field("objectMaterial", &LODFade::objectMaterial);
}

void LODFade::Init(Ref<BuildingLODManager> manager) {
    lodManager_ = manager;
    manager->AddFadeObject(this);
    // A repeated `Init` keeps the renderers that were found first, even if the children have
    // changed since.
    if (renderers_.empty()) renderers_ = Owner().GetComponentsBelow<Renderer>(Among::Active);
    UpdateAlpha();
}

void LODFade::WhenDestroyed() {
    if (lodManager_) lodManager_->RemoveFadeObject(this);
}

void LODFade::UpdateAlpha() {
    constexpr float kMinAlphaWithDepth = 0.1f;
    constexpr float kMinAlphaWithShadow = 0.6f;
    if (!config || !Map::currentMap()) return;
    const float faded =
        Maths::InverseLerp(config->minCameraHeight, config->maxCameraHeight, Map::Current().GetCameraHeight());
    // With the default config, height 30 gives `faded` 0.5 and alpha 0.5. Depth is still written,
    // but the shadow, which needs 0.6, is already off.
    const float alpha = Maths::Lerp(1, config->minAlpha, faded);
    for (const Ref<Renderer> renderer : renderers_) {
        if (!renderer || !renderer->SharedMaterial()) continue;
        renderer->SharedMaterial()->SetFloat("_FadeAlpha", alpha);
        renderer->SharedMaterial()->SetFloat("_ZWrite", alpha < kMinAlphaWithDepth ? 0 : 1);
        renderer->castsShadow = alpha >= kMinAlphaWithShadow;
    }
}

}  // namespace Qelt::Map
