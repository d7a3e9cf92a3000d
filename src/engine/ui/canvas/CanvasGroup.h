#pragma once

#include "engine/ui/UiComponent.h"

/// Changes the alpha of its object and of everything below it. It can also disable controls and pointer hits there.
/// Objects with alpha 0 stay active and are still hit.
class CanvasGroup : public UiComponent {
public:
    static void Describe(Fields& fields);

    /// The combined values of all enabled groups at and above an object.
    struct Effect {
        float alpha = 1;
        bool interactable = true;
        bool takesHits = true;
    };
    static Effect EffectAt(Ref<SceneObject> object);

    /// If false, the pointer ignores this object and everything below it.
    bool takesHits = true;

    float Alpha() const { return alpha_; }
    void SetAlpha(float alpha);
    /// If false, the controls on this object and below it are not usable.
    void SetInteractable(bool interactable);

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    void NotifyControls();

    float alpha_ = 1;
    bool interactable_ = true;
};
