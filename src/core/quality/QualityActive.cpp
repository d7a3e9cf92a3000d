/*
 * Checks the level at the first frame and again after each quality change, so the component reacts
 * to the starting level and to later drops.
 */
#include "core/quality/QualityActive.h"

#include "engine/scene/SceneObject.h"

namespace Qelt {

REGISTER_TYPE(QualityActive);

void QualityActive::Describe(Fields& fields) {
    fields.Field("m_RenderQuality", &QualityActive::m_RenderQuality);
    fields.Field("m_Behaviours", &QualityActive::m_Behaviours);
}

void QualityActive::FirstFrame() {
    GameQuality::QualityChanged().Add(Bind(this, &QualityActive::Check));
    Check();
}

void QualityActive::WhenDestroyed() { GameQuality::QualityChanged().Remove(Bind(this, &QualityActive::Check)); }

void QualityActive::Check() {
    if (GameQuality::Quality() >= static_cast<int>(m_RenderQuality)) return;
    if (m_Behaviours.empty()) Owner().SetActive(false);
    for (const Ref<Component>& behaviour : m_Behaviours) {
        // A reference can be empty or its component already destroyed, so each one is tested
        // first.
        if (behaviour) behaviour->SetEnabled(false);
    }
}

}  // namespace Qelt
