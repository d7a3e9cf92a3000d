/*
 * Turns a number into glyph indices and writes them to the material of the particles. `SetValue`
 * first calls `Init` for the material and the sheet's size, then makes every check that can fail,
 * and only then changes the material and the particles. A failed call therefore leaves the
 * previous number in place.
 */
#include "rendering/materials/DamShowController.h"

#include "base/Format.h"
#include "core/log/D.h"
#include "engine/particles/Particles.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(DamShowController);

namespace {

std::string GlyphProperty(size_t placeFromRight) { return Format("_v{0}", placeFromRight); }

/// Removes rounding errors: 0.3f * 100 is slightly above 30, but must not be rounded up to 31.
float PercentOf(float share) {
    const float percent = share * 100;
    return Maths::Approximately(percent, std::round(percent)) ? std::round(percent) : percent;
}

/// Returns the glyphs from right to left. `damage` must be finite.
std::vector<int> GlyphsOf(float damage) {
    const float amount = std::abs(damage);
    std::vector<int> glyphs;
    if (amount < 1) glyphs.push_back(DamShowController::kPercentGlyph);
    // 12.2 becomes 13 and gives the glyphs 3, 1. 0.3 becomes 30 and gives 10, 0, 3, which reads
    // "30%".
    double rest = std::ceil(amount < 1 ? PercentOf(amount) : amount);
    // The body runs at least once, so that 0 still gets a digit and is shown as "0%".
    do {
        glyphs.push_back(static_cast<int>(std::fmod(rest, 10)));
        rest = std::floor(rest / 10);
    } while (rest > 0);
    return glyphs;
}

}  // namespace

void DamShowController::SetValue(float damageValue, float r, float g, float b, float x_size, float y_size, float) {
    Init();
    if (!mParticle || !mParticleMt) return Qelt::D::Error("DamShowController: material is null.");
    // Both counts are divisors below. The negated test also rejects NaN.
    if (!(mXNumCnt > 0 && mYNumCnt > 0)) return Qelt::D::Error("DamShowController: the material has no glyphs.");
    // With an infinite value, the loop in `GlyphsOf` would never end.
    if (!std::isfinite(damageValue)) return Qelt::D::Error("DamShowController: the value is not finite.");
    const std::vector<int> glyphs = GlyphsOf(damageValue);
    // Tests just the leftmost place: a material with "_v4" is expected to have "_v1" to "_v3" too.
    if (!mParticleMt->HasProperty(GlyphProperty(glyphs.size())))
        return Qelt::D::Error("DamShowController: the material cannot show {0} glyphs.", glyphs.size());

    const auto length = static_cast<float>(glyphs.size());
    mParticleMt->SetFloat("_Len", length);
    for (size_t index = 0; index < glyphs.size(); ++index)
        mParticleMt->SetFloat(GlyphProperty(index + 1), static_cast<float>(glyphs[index]));
    mParticleMt->SetColor(Material::kMainColor, {r, g, b, 1});
    mParticle->size = {1};
    // For 3 glyphs, 11 columns and an `x_size` of 22, the width is 3 / 11 * 22 = 6.
    mParticle->stretch = {length / mXNumCnt * x_size, y_size / mYNumCnt};
}

void DamShowController::SetValue(float damageValue, float r, float g, float b, float size) {
    SetValue(damageValue, r, g, b, size, size, size);
}

void DamShowController::Init() {
    if (mInitFlag) return;
    mParticle = Owner().GetComponent<Particles>();
    mParticleMt = mParticle && mParticle->SharedMaterial() ? &mParticle->OwnMaterial() : nullptr;
    if (!mParticleMt) return;
    mXNumCnt = mParticleMt->GetFloat("_x_cnt");
    mYNumCnt = mParticleMt->GetFloat("_y_cnt");
}
