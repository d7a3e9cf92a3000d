#pragma once

#include "engine/scene/Component.h"

class Material;
class Particles;

/// Shows a number with the particles of its object. Their material draws glyphs from a sheet of "_x_cnt" by "_y_cnt"
/// glyphs: the digits, then a percent sign. "_Len" is the number of glyphs; "_v1", "_v2" … are the glyphs from right to
/// left.
class DamShowController final : public Component {
public:
    static constexpr int kPercentGlyph = 10;

    /// If true, `SetValue` does not look up the particles, the material and the glyph counts again.
    bool mInitFlag = false;

    /// Shows the absolute value, rounded up. Shows values below 1 as a percentage. `x_size` divided by "_x_cnt"
    /// is the width of a glyph, and `y_size` divided by "_y_cnt" is the height. `z_size` is ignored, because particles
    /// are flat. Logs an error and changes nothing if the material cannot show the value.
    void SetValue(float damageValue, float r, float g, float b, float x_size, float y_size, float z_size);
    void SetValue(float damageValue, float r, float g, float b, float size);

private:
    void FirstFrame() override { Init(); }
    void Init();

    Ref<Particles> mParticle;
    Ref<Material> mParticleMt;
    float mXNumCnt = 0;
    float mYNumCnt = 0;
};
