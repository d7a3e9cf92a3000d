/*
 * Wires the controls of the scene to the effects once, in the first frame, and afterwards acts
 * only when a control changes. Toggles enable or disable a whole effect or set a shader value,
 * while sliders write a float into an effect or call a method here. Each slider is also read once
 * while it is wired, so the effects start with the sliders' values. Toggles are not read, so a
 * toggle and its effect agree at the start only if the scene stores them that way.
 */
#include "engine/graphics/MeshRenderer.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "rendering/materials/BGFXSea.h"
#include "rendering/materials/SpriteFlashLight.h"
#include "rendering/materials/SpriteOutline.h"
#include "rendering/materials/UVAnimation.h"

namespace {

/// The main component of the scene "MaterialEffects". Connects the switches and sliders to the effects that they
/// change.
class MaterialEffectsScene final : public Component {
public:
    static void Describe(Fields& fields) {
        fields.Field("sheets", &MaterialEffectsScene::sheets_);
        fields.Field("sweep", &MaterialEffectsScene::sweep_);
        fields.Field("outline", &MaterialEffectsScene::outline_);
        fields.Field("river", &MaterialEffectsScene::river_);
        fields.Field("sea", &MaterialEffectsScene::sea_);
        fields.Field("pond", &MaterialEffectsScene::pond_);
        fields.Field("mist", &MaterialEffectsScene::mist_);
    }

private:
    void FirstFrame() override {
        Switch("Sweep/Controls/Light", sweep_);
        Edit("Sweep/Controls/Angle", sweep_, &SpriteFlashLight::angle);
        Edit("Sweep/Controls/Band", sweep_, &SpriteFlashLight::width);
        Edit("Sweep/Controls/Rest", sweep_, &SpriteFlashLight::loopInterval);

        Switch("Outline/Controls/Line", outline_);
        Edit("Outline/Controls/Width", outline_, &SpriteOutline::width);
        Edit("Outline/Controls/Strength", outline_, &SpriteOutline::intensity);
        Follow("Outline/Controls/Colour", Bind(this, &MaterialEffectsScene::ColourOutline));

        Switch("Meadow/Water/River", river_);
        Switch("Meadow/Water/Depth", sea_);
        ToggleAt("Meadow/Water/Glint").onValueChanged.Add(Bind(this, &MaterialEffectsScene::ShowGlint));
        Follow("Meadow/Camera", Bind(this, &MaterialEffectsScene::MoveCamera));
        Follow("Meadow/Mist", Bind(this, &MaterialEffectsScene::LiftMist));
    }

    // The path must lead from `sheets_` to an object with a `Toggle`, because the result is
    // dereferenced at once.
    Toggle& ToggleAt(std::string_view path) { return *sheets_->Find(path)->GetComponent<Toggle>(); }

    void Switch(std::string_view path, Ref<Component> effect) {
        ToggleAt(path).onValueChanged.Add([effect](bool on) { effect->SetEnabled(on); });
    }

    /// Calls `use` with the slider's value now and at each change.
    void Follow(std::string_view path, const Callback<float>& use) {
        Slider& slider = *sheets_->Find(path)->GetComponent<Slider>();
        slider.onValueChanged.Add(use);
        use(slider.Value());
    }

    // The member pointer selects the field, so one template serves the float fields of different
    // effects. `ApplyEdits` must come after the write, as in `ColourOutline`.
    template <class Effect>
    void Edit(std::string_view path, Ref<Effect> effect, float Effect::*field) {
        Follow(path, [effect, field](float value) {
            (*effect).*field = value;
            effect->ApplyEdits();
        });
    }

    // Blends from amber at 0 to red at 1. A share of 0.5 gives {0.98, 0.475, 0.215}.
    void ColourOutline(float share) {
        constexpr Color kAmber{1, 0.7f, 0.12f};
        constexpr Color kRed{0.96f, 0.25f, 0.31f};
        outline_->color = Mix(kAmber, kRed, share);
        outline_->ApplyEdits();
    }

    void ShowGlint(bool shown) { pond_->Overrides().SetFloat("_Glint", shown ? 1 : 0); }

    // Replaces x and keeps the camera's current y and z. This also works while the depth toggle is
    // off, because that toggle disables the component and not its object.
    void MoveCamera(float x) {
        const Vector3 position = sea_->Owner().Position();
        sea_->Owner().SetPosition({x, position.y, position.z});
    }

    // Overwrites the whole local position, so x and z become 0 and a sideways offset must come
    // from the parent.
    void LiftMist(float height) { mist_->SetLocalPosition(Vector3::Up() * height); }

    Ref<SceneObject> sheets_;
    Ref<SpriteFlashLight> sweep_;
    Ref<SpriteOutline> outline_;
    Ref<UVAnimation> river_;
    /// Attached to the camera.
    Ref<BGFXSea> sea_;
    Ref<MeshRenderer> pond_;
    Ref<SceneObject> mist_;
};

REGISTER_TYPE(MaterialEffectsScene);

}  // namespace
