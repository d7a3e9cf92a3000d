#include <algorithm>

#include "base/Format.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/SoundSource.h"
#include "engine/scene/Templates.h"
#include "engine/ui/pointer/PointerHandlers.h"
#include "rendering/materials/DamShowController.h"
#include "tools/controls/ControlLog.h"

namespace {

struct ShownBlow {
    float damage;
    Color color;
    float size;
};

constexpr Color kPlainBlow{0.13f, 0.19f, 0.29f};
constexpr Color kHeavyBlow{0.96f, 0.25f, 0.31f};
constexpr Color kShareBlow{0.56f, 0.42f, 1};
constexpr ShownBlow kBlowsInTurn[] = {{128, kPlainBlow, 1},
                                      {9470, kHeavyBlow, 1.35f},
                                      {0.25f, kShareBlow, 1},
                                      {-35.2f, kPlainBlow, 1},
                                      {60813, kHeavyBlow, 1.35f}};

/// The size of the whole glyph texture in world units, if `ShownBlow::size` is 1. The texture is a grid, and a digit
/// has the size of one cell.
constexpr Vector2 kDigitSheet{1.6f, 1.8f};
constexpr Vector3 kAboveHead{0, 1.5f, 0.4f};
constexpr float kNumberSeconds = 1.5f;

/// Handles taps on a graphic. Each tap hits the soldier that is nearest on the screen, and shows the damage above the
/// soldier.
class DamageTaps final : public Component, public ClickHandler {
public:
    static void Describe(Fields& fields) {
        fields.Field("soldiers", &DamageTaps::soldiers_);
        fields.Field("number", &DamageTaps::number_);
        fields.Field("log", &DamageTaps::log_);
    }

    void WhenClicked(const PointerEvent& event) override {
        const Ref<SceneObject> soldier = std::ranges::min(soldiers_->Children(), {}, [&](Ref<SceneObject> candidate) {
            return Distance(Camera::Main()->WorldToScreen(candidate->Position()).XY(), event.position);
        });
        soldier->GetComponent<ClipPlayer>()->Play("flinch");
        soldier->GetComponent<SoundSource>()->Play();

        const auto [damage, color, size] = kBlowsInTurn[blows_++ % std::size(kBlowsInTurn)];
        const Ref<SceneObject> number = Templates::Copy(*number_, soldier->Position() + kAboveHead, {});
        number->GetComponent<DamShowController>()->SetValue(damage, color.r, color.g, color.b, kDigitSheet.x * size,
                                                            kDigitSheet.y * size, 1);
        Destroy(number, kNumberSeconds);
        log_->Report(Format("{0} takes {1}", soldier->Name(), damage));
    }

private:
    Ref<SceneObject> soldiers_;
    Ref<SceneObject> number_;
    Ref<ControlLog> log_;
    size_t blows_ = 0;
};

REGISTER_TYPE(DamageTaps);

}  // namespace
