#pragma once

#include "engine/ui/UiComponent.h"

/// Fades everything at and below its object, and can take it away from the pointer. What has alpha 0 is still active
/// and is still hit.
class CanvasGroup : public UiComponent {
public:
    static void Describe(Fields& fields);

    /// What all enabled groups at and above an object come to.
    struct Effect {
        float alpha = 1;
        bool interactable = true;
        bool takesHits = true;
    };
    static Effect EffectAt(Ref<SceneObject> object);

    /// When false the pointer passes through.
    bool takesHits = true;

    float Alpha() const { return alpha_; }
    void SetAlpha(float alpha);
    /// When false the controls below are off.
    void SetInteractable(bool interactable);

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    void TellControls();

    float alpha_ = 1;
    bool interactable_ = true;
};
